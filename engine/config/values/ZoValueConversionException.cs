namespace Zorlane.Engine.Config;

/// <summary>Thrown if a value can't be converted to the requested type.</summary>
public sealed class ZoValueConversionException(ZoValue? value, Type? type)
    : Exception($"ZoValue with key={value?.KeyPath ?? Unknown} cannot be converted to type={type?.Name ?? Unknown}; Class={value?.GetType().Name ?? Unknown}")
{
    private const string Unknown = "[unknown]";
}
