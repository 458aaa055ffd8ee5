using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>One change made by a look.</summary>
public sealed class LuGemSkinningEffect
{
    [FromTemplate] public EffectType Effect;

    [FromTemplate] public SceneObject? TargetObject;
    [FromTemplate] public bool Active;

    [FromTemplate] public Drawable? TargetMesh;
    [FromTemplate] public Material? NewMaterial;
    [FromTemplate] public int Index;

    [FromTemplate] public Picture? TargetSprite;
    [FromTemplate] public Sprite? NewSprite;

    public enum EffectType
    {
        /// <summary>Switches <see cref="TargetObject"/> on or off.</summary>
        SetActive,

        /// <summary>Sets <see cref="NewMaterial"/> in a slot of <see cref="TargetMesh"/>.</summary>
        SetMeshMaterial,

        /// <summary>Shows <see cref="NewSprite"/> on <see cref="TargetSprite"/>.</summary>
        SetSprite,
    }

    public void Apply()
    {
        switch (Effect)
        {
            case EffectType.SetActive when TargetObject is not null:
                TargetObject.Active = Active;
                break;
            case EffectType.SetMeshMaterial when TargetMesh is not null && NewMaterial is not null:
                var materials = TargetMesh.Materials;
                if (Index >= materials.Length)
                    break;
                materials[Index] = NewMaterial;
                TargetMesh.Materials = materials;
                break;
            case EffectType.SetSprite when TargetSprite is not null:
                TargetSprite.Sprite = NewSprite;
                break;
        }
    }

    public void Validate(LuGemSkinSelector myContext)
    {
        switch (Effect)
        {
            case EffectType.SetActive:
                ZoAssert.AssertIsNotNull(TargetObject, context: myContext);
                break;
            case EffectType.SetMeshMaterial:
                ZoAssert.AssertIsTrue(Index < TargetMesh?.Materials.Length, context: myContext);
                ZoAssert.AssertIsNotNull(NewMaterial, context: myContext);
                break;
            case EffectType.SetSprite:
                ZoAssert.AssertIsNotNull(TargetSprite, context: myContext);
                ZoAssert.AssertIsNotNull(NewSprite, context: myContext);
                break;
        }
    }
}
