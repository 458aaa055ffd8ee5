/*
 * Closes the generic union over ZoValue, so that its alternatives need no closer common base;
 * storing, encoding and decoding are all inherited from ZoUnion<T>.
 */
namespace Zorlane.Engine.Config;

/// <summary>A union of any kinds of value.</summary>
public class ZoUnion : ZoUnion<ZoValue>
{
    public ZoUnion(Type[] possibleTypes, string[]? possibleTypeIds = null, ZoValidityChecks checks = ZoValidityChecks.Default)
        : base(possibleTypes, possibleTypeIds, checks)
    {
    }

    public ZoUnion(Type[] possibleTypes, string[]? possibleTypeIds, ZoValidator? validator) : base(possibleTypes, possibleTypeIds, validator)
    {
    }

    public ZoUnion()
    {
    }
}
