/*
 * Links a variant's GUID, which is also its key in a set, to the GUID of the file that it changes,
 * and may carry the changed content itself.
 */
namespace Zorlane.Engine.Config;

/// <summary>Content that an A/B test merges into one configuration file. Decoding it writes that content as a separate file.</summary>
public sealed class ZoABVariant : ZoDictionary, IZoKeyedItem
{
    public readonly ZoGuid VariantGuid = new(ZoValidityChecks.NotEmpty);
    public readonly ZoReadOnlyString MapsToGuid = new(ZoValidityChecks.NotEmpty);
    public readonly ZoJsonValue VariantData = new(ZoValidityChecks.Optional);

    public ZoABVariant()
    {
    }

    public ZoABVariant(string variantGuid, string mapsToGuid)
    {
        VariantGuid.SetDefault(variantGuid, applyNow: true);
        MapsToGuid.SetDefault(mapsToGuid, applyNow: true);
    }

    public string? GetItemKey() => VariantGuid.Value;
    public override string GetSummaryString() => VariantGuid + " -> " + MapsToGuid;

    protected override void DecodeInternal(ZoJsonNode? node, ZoValueSource source)
    {
        // The base class must decode first, since it fills the GUID and the content used below.
        // The content is optional: without it, no file is written.
        base.DecodeInternal(node, source);
        if (VariantData is { DoesExist: true, Value: { } content })
            new ZoCreateConfigFileCommand(VariantGuid.Value ?? "", content).CreateFile();
    }
}
