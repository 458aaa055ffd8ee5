using Zorlane.Engine.Core;

namespace Zorlane.Engine.Config;

/// <summary>A text from a fixed list. Decoding accepts other texts, but validation reports them.</summary>
public class ZoStringSet : ZoString
{
    private string[] _possibleValues = [];

    public ZoStringSet(string[] possibleValues, ZoValidityChecks checks = ZoValidityChecks.Default) : base(new ZoStringSetValidator(checks)) =>
        Initialize(possibleValues);

    public ZoStringSet(string? defaultValue, string[] possibleValues, ZoValidityChecks checks = ZoValidityChecks.Default)
        : base(defaultValue, new ZoStringSetValidator(checks)) => Initialize(possibleValues);

    protected string[] Initialize(string[] possibleValues)
    {
        ZoAssert.IsNotNullOrEmpty(possibleValues);
        _possibleValues = possibleValues;
        if (!HasDefault)
            SetDefault(possibleValues[0], applyNow: false);
        return _possibleValues;
    }

    public IReadOnlyList<string> GetSet() => Array.AsReadOnly(_possibleValues);
    public string GetValueForIndex(int i) => _possibleValues[i];

    /// <summary>The index of the text in the list, or -1.</summary>
    public int GetValueIndex() => Array.IndexOf(_possibleValues, Value);

    public bool IsValueValidInSet() => GetValueIndex() >= 0;

    public void SetToUndefined() => SetValueInternal(null, ZoValueSource.Undefined);

    public override void GetValidationSet(ZoJsonList list, ZoJsonList keys)
    {
        foreach (string value in _possibleValues)
            list.AddString(value);
    }

    private sealed class ZoStringSetValidator(ZoValidityChecks checks) : ZoValidator(checks)
    {
        public override ZoValidStatus CheckIsValid(ZoValue value, bool includeChildren = true)
        {
            var status = base.CheckIsValid(value, includeChildren);
            if (status != ZoValidStatus.Valid)
                return status;
            if (value is not ZoStringSet set)
                return ZoValidStatus.UnexpectedValue;
            if ((AllowUndefined && set.IsUndefined) || (AllowEmpty && string.IsNullOrEmpty(set.Value)) || set.IsValueValidInSet())
                return ZoValidStatus.Valid;
            return CustomError("Value does not exist in the string set: " + set.Value, set);
        }

        public override void GetRange(ZoList list)
        {
        }
    }
}
