/*
 * Carries source marks, validity and default handling through a tree of config values, while
 * derived classes supply the children and their count. Changes travel upward: a container adds the
 * reported source to itself and passes the report to its own container. Persisting, validating and
 * conforming travel downward through Children, where null entries are skipped.
 */
using System.Linq;
using System.Text;
using Zorlane.Engine.Core;

namespace Zorlane.Engine.Config;

/// <summary>Shared code of dictionaries and lists for their children.</summary>
public abstract class ZoContainer<T> : ZoValue<T>, IZoValueContainer
{
    protected ZoContainer(ZoValidityChecks checks) : base(checks)
    {
    }

    protected ZoContainer(ZoValidator? validator) : base(validator)
    {
    }

    public abstract int Count { get; }
    public abstract IEnumerable<ZoValue?> Children { get; }
    public override IZoValueContainer AsContainer => this;
    public override bool IsEmpty => Count == 0;

    public abstract bool ChildRequiresUpload(ZoValue child);

    public virtual void OnChildSourceChanged(ZoValue? child, ZoValueSource source, bool definesParent)
    {
        // With definesParent false, an undefined container stays undefined, and only an existing
        // one takes on the source. The report goes on upward in both cases.
        if (definesParent || DoesExist)
            AddSource(source);
        Container?.OnChildSourceChanged(this, source, definesParent);
    }

    public override void SetDidPersistData(ZoValueSource source)
    {
        ZoAssert.IsTrue(source != ZoValueSource.UnsavedChanges);
        if (IsUndefined)
            base.SetDidPersistData(source);
        else
            AddSource(source);
        // Runs for an undefined container too, so the children are told whatever state their
        // parent is in.
        foreach (var child in Children)
            child?.SetDidPersistData(source);
    }

    public virtual void CustomMerge(ZoValue newValue) => throw new NotImplementedException("No custom merge is defined for type=" + GetType().Name);

    public virtual string GetSummaryString() => "";

    public override string ToString() => IsNull ? "[null]" : Count + (Count == 1 ? " entry" : " entries");

    /// <summary>Iterates over a copy, because the callback may change the container.</summary>
    public bool IterateValues(ZoValueIteratorDelegate valueDelegate)
    {
        foreach (var child in Children.ToArray())
        {
            if (child is null)
                continue;
            // A child is reported before its own children. False ends the whole walk: with
            // children [A, B] and x inside A, false for x makes A's walk return false, and B is
            // not visited.
            if (!valueDelegate(child) || (child is IZoValueContainer inner && !inner.IterateValues(valueDelegate)))
                return false;
        }
        return true;
    }

    public bool HasUndefinedChildren()
    {
        foreach (var child in Children)
        {
            // Null children don't count as undefined, and the container's own state isn't tested.
            if (child is not null && (child.IsUndefined || (child is IZoValueContainer inner && inner.HasUndefinedChildren())))
                return true;
        }
        return false;
    }

    public override bool IsValid()
    {
        if (!IsValidSelf())
            return false;
        foreach (var child in Children)
        {
            if (child is not null && !child.IsValid())
                return false;
        }
        return true;
    }

    public override void ValidateInner(ZoValidationMode mode)
    {
        // The copy lets a child's validation change this container without breaking the loop.
        foreach (var child in Children.ToArray())
            child?.ValidateInner(mode);
        base.ValidateInner(mode);
    }

    /// <summary>Each invalid child is followed by its own invalid children, so every error in the tree appears once.</summary>
    public override string GetValidationMessage(bool includeChildren = true)
    {
        if (!includeChildren)
            return base.GetValidationMessage(includeChildren);

        var text = new StringBuilder(base.GetValidationMessage(includeChildren));
        foreach (var child in Children)
        {
            if (child is not null && !child.IsValid())
                text.Append("\nchild is invalid: key=").Append(child.KeyPath).Append("; reason=").Append(child.GetValidationMessage());
        }
        return text.ToString();
    }

    protected override void ConformValueInternal(ZoValueSource source)
    {
        if (IsNullOrUndefined)
        {
            // The default is taken as it is, because the method returns before the walk over the
            // children.
            SetToDefault(source);
            return;
        }
        // The walk enters a nested container after the callback, so it sees the children that
        // container has once it was conformed.
        IterateValues(child =>
        {
            child.ConformValue(source);
            return true;
        });
    }
}
