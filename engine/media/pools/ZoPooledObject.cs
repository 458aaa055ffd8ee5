/*
 * Records chosen properties of one object and writes them back when its copy returns to a pool.
 * ZoPoolablePrefab calls CacheInitialValues from its DoAwake, parents before children, and
 * RestoreCachedValues on each reset in the opposite order. The flags decide what both methods
 * touch, so they must be set before caching and stay the same afterwards. Separately, the end of a
 * particle effect can switch off the spawner above it.
 */
using System.Numerics;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Stores the initial state of its object, so that a used copy can be restored to it.</summary>
public sealed class ZoPooledObject : ZoEngineBehaviour
{
    [FromTemplate] private bool _cacheActiveState = true;
    [FromTemplate] private bool _cacheTransformProperties;
    [FromTemplate] private bool _cacheSpriteRendererColor;
    [FromTemplate] private bool _cacheMasterSpriteFaderAlpha;
    [FromTemplate] private bool _cacheCanvasGroupAlpha;

    /// <summary>All objects below do the same without a component of their own.</summary>
    [FromTemplate] private bool _cacheChildren;

    /// <summary>
    /// A stored value means something only if its flag was on while caching. A flag turned on later
    /// would restore defaults, such as an inactive object or an alpha of 0.
    /// </summary>
    private bool _initialActiveState;
    private Vector3 _initialPosition;
    private Quaternion _initialRotation;
    private Vector3 _initialScale;
    private Color _initialSpriteRendererColor;
    private float _initialMasterSpriteFaderAlpha;
    private float _initialCanvasGroupAlpha;
    private Transform _transform = null!;

    public bool CacheSpriteRendererColor
    {
        get => _cacheSpriteRendererColor;
        set => _cacheSpriteRendererColor = value;
    }

    public bool CacheMasterSpriteFaderAlpha
    {
        get => _cacheMasterSpriteFaderAlpha;
        set => _cacheMasterSpriteFaderAlpha = value;
    }

    public bool CacheCanvasGroupAlpha
    {
        get => _cacheCanvasGroupAlpha;
        set => _cacheCanvasGroupAlpha = value;
    }

    public bool CacheChildren
    {
        get => _cacheChildren;
        set => _cacheChildren = value;
    }

    /// <summary>
    /// A component assigned before caching is used as it is; otherwise caching looks for one on the
    /// same object.
    /// </summary>
    public Picture? SpriteRenderer { get; set; }

    public ZoMasterSpriteFader? MasterSpriteFader { get; set; }

    public Group? CanvasGroup { get; set; }

    /// <summary>
    /// Replaces all six flags at once, so a parent that caches its children overrides what a
    /// child's own template chose.
    /// </summary>
    public void SetValuesToCache(bool cacheActive, bool cacheTransform, bool cacheSpriteColor, bool cacheFaderAlpha, bool cacheCanvasAlpha, bool cacheChildren)
    {
        _cacheActiveState = cacheActive;
        _cacheTransformProperties = cacheTransform;
        _cacheSpriteRendererColor = cacheSpriteColor;
        _cacheMasterSpriteFaderAlpha = cacheFaderAlpha;
        _cacheCanvasGroupAlpha = cacheCanvasAlpha;
        _cacheChildren = cacheChildren;
    }

    public void CacheInitialValues()
    {
        _transform = Transform;
        if (_cacheActiveState)
            _initialActiveState = Object.Active;
        if (_cacheTransformProperties)
            (_initialPosition, _initialRotation, _initialScale) = (_transform.LocalPosition, _transform.LocalRotation, _transform.LocalScale);
        // A missing component isn't an error: the property stays null and there is nothing to
        // restore.
        if (_cacheSpriteRendererColor && (SpriteRenderer ??= Object.Get<Picture>()) is { } sprite)
            _initialSpriteRendererColor = sprite.Color;
        if (_cacheMasterSpriteFaderAlpha && (MasterSpriteFader ??= Object.Get<ZoMasterSpriteFader>()) is { } fader)
            _initialMasterSpriteFaderAlpha = fader.Alpha;
        if (_cacheCanvasGroupAlpha && (CanvasGroup ??= Object.Get<Group>()) is { } group)
            _initialCanvasGroupAlpha = group.Alpha;
        if (!_cacheChildren)
            return;
        // Only direct children are set up here, and their values aren't read yet. ZoPoolablePrefab
        // visits them next, and as they receive _cacheChildren too, each passes the flags one
        // level further down. The walk must therefore stay parent first, or added components would
        // be missed.
        for (int i = 0; i < _transform.Children.Count; i++)
        {
            var child = _transform.Children[i].Object;
            (child.Get<ZoPooledObject>() ?? child.Add<ZoPooledObject>()).SetValuesToCache(
                _cacheActiveState, _cacheTransformProperties, _cacheSpriteRendererColor, _cacheMasterSpriteFaderAlpha, _cacheCanvasGroupAlpha, _cacheChildren);
        }
    }

    public void RestoreCachedValues()
    {
        if (_cacheActiveState)
            Object.Active = _initialActiveState;
        // Needs the _transform that CacheInitialValues stored, so caching has to come first.
        if (_cacheTransformProperties)
            (_transform.LocalPosition, _transform.LocalRotation, _transform.LocalScale) = (_initialPosition, _initialRotation, _initialScale);
        if (_cacheSpriteRendererColor && SpriteRenderer.IsAlive())
            SpriteRenderer.Color = _initialSpriteRendererColor;
        if (_cacheMasterSpriteFaderAlpha && MasterSpriteFader.IsAlive())
            MasterSpriteFader.Alpha = _initialMasterSpriteFaderAlpha;
        if (_cacheCanvasGroupAlpha && CanvasGroup.IsAlive())
            CanvasGroup.Alpha = _initialCanvasGroupAlpha;
    }

    /// <summary>A finished effect returns to the pool through its parent spawner.</summary>
    protected override void OnParticlesGone()
    {
        // Only a direct parent with a ZoSpawnPrefab counts; without one the finished effect stays
        // as it is.
        if (Transform.Parent?.Object is { } parent && parent.Get<ZoSpawnPrefab>() is not null)
            parent.Active = false;
    }
}
