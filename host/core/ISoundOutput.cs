/*
 * Plays sound by pulling samples through the callback given to Start.
 */
namespace Zorlane.Host;

public interface ISoundOutput
{
    void Start(FillSamples fill);
    void Stop();
}
