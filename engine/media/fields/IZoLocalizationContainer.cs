using Zorlane.Engine.Config;

namespace Zorlane.Engine.Media;

/// <summary>Contains texts that the editor's tools collect for translation.</summary>
public interface IZoLocalizationContainer
{
    ZoLocalizationFlags LocalizationFlags { get; }
    List<IZoDisplayTextInfo?> GetDisplayTextInfo();
}
