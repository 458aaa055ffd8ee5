/*
 * Declares the callback that fills a span with stereo samples.
 */
namespace Zorlane.Host;

public delegate void FillSamples(Span<float> stereo);
