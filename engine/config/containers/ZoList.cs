/*
 * Gives typed access to a list whose elements may differ in kind. Each getter reads the child by
 * index and checks its runtime type, without converting it.
 */
using Zorlane.Engine.Core;

namespace Zorlane.Engine.Config;

/// <summary>A list of values of any kind.</summary>
public class ZoList : ZoList<ZoValue>
{
    public ZoList(ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks)
    {
    }

    public ZoList(ZoValidator? validator) : base(validator)
    {
    }

    public ZoInt? GetInt(int index) => Typed<ZoInt>(index);
    public ZoBool? GetBool(int index) => Typed<ZoBool>(index);
    public ZoString? GetString(int index) => Typed<ZoString>(index);
    public ZoDictionary? GetDictionary(int index) => Typed<ZoDictionary>(index);
    public ZoList<U>? GetList<U>(int index) where U : ZoValue => Typed<ZoList<U>>(index);

    private U? Typed<U>(int index) where U : class
    {
        // An index outside the list throws here, before the kind is checked.
        var child = this[index];
        if (child is U typed)
            return typed;
        // A null child matches no kind, so it ends up here as well.
        ZoAssert.AssertFailed("Wrong type of value for index={0}; type={1}; expected type={2}", index, child?.GetType(), typeof(U));
        return null;
    }
}
