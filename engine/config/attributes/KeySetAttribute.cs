namespace Zorlane.Engine.Config;

/// <summary>A text whose allowed values are the keys of a dictionary of another class.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Field)]
public sealed class KeySetAttribute(Type owningClass, string dictionaryVariable, bool allowEmptyKey = false) : Attribute
{
    public Type OwningClass { get; } = owningClass;
    public string DictionaryVariable { get; } = dictionaryVariable;
    public bool AllowEmptyKey { get; } = allowEmptyKey;
}
