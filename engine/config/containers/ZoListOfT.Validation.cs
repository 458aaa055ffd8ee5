/*
 * Checks a list together with its children and brings them into a valid form, leaving the walks
 * over the children to ZoContainers. Null children are skipped in these walks.
 */
namespace Zorlane.Engine.Config;

public partial class ZoList<TValue>
{
    public override bool IsValid() => IsValidSelf() && ZoContainers.AreValid(this);

    public override void ValidateInner(ZoValidationMode mode)
    {
        ZoContainers.Validate(this, mode);
        base.ValidateInner(mode);
    }

    public override string GetValidationMessage(bool includeChildren = true) =>
        base.GetValidationMessage(includeChildren) + (includeChildren ? ZoContainers.DescribeInvalid(this) : "");

    protected override void ConformValueInternal(ZoValueSource source)
    {
        // A null or undefined list only gets its default; the children of that default aren't
        // conformed in this call.
        if (IsNullOrUndefined)
            SetToDefault(source);
        else
            ZoContainers.Conform(this, source);
    }

    public bool IterateValues(ZoValueIteratorDelegate valueDelegate) => ZoContainers.Iterate(this, valueDelegate);

    public bool HasUndefinedChildren() => ZoContainers.HaveUndefined(this);
}
