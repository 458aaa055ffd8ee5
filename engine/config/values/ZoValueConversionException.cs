namespace Zorlane.Engine.Config;

/// <summary>A value was asked for a view that its kind doesn't offer.</summary>
public sealed class ZoValueConversionException(ZoValue? value, Type? type)
    : Exception($"ZoValue with key={value?.KeyPath ?? Unknown} cannot be converted to type={type?.Name ?? Unknown}; Class={value?.GetType().Name ?? Unknown}")
{
    private const string Unknown = "[unknown]";
}
