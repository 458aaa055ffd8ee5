/*
 * Adds a setter to the localization flags, which the base interface only lets callers read.
 */
using Zorlane.Engine.Config;

namespace Zorlane.Engine.Media;

public interface IZoLocalizedEngineBehaviour : IZoLocalizationContainer
{
    void SetLocalizationFlags(ZoLocalizationFlags flags);
}
