using System.Linq;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Lumbrel.Content.Sounds;

/// <summary>A value that may change while a sound lasts. Written as a number, or as a journey:
/// [0, 0.1, 5, 0.3, 2] starts at 0, is at 5 after 0.1 seconds, at 2 after another 0.3, and stays there.</summary>
[JsonConverter(typeof(Reader))]
internal sealed class Envelope(params double[] journey)
{
    /// <summary>Seconds until the last value is reached.</summary>
    public double End { get; } = journey.Where((_, i) => i % 2 == 1).Sum();

    public double At(double time)
    {
        double value = journey[0];
        for (int i = 1; i < journey.Length; i += 2)
        {
            if (time < journey[i])
                return value + (journey[i + 1] - value) * time / journey[i];
            time -= journey[i];
            value = journey[i + 1];
        }
        return value;
    }

    private sealed class Reader : JsonConverter<Envelope>
    {
        public override Envelope Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            if (reader.TokenType == JsonTokenType.Number)
                return new Envelope(reader.GetDouble());
            double[] journey = JsonSerializer.Deserialize<double[]>(ref reader, options)!;
            return journey.Length % 2 == 1 ? new Envelope(journey)
                : throw new JsonException("a journey is a value, then seconds and a value for each leg");
        }

        public override void Write(Utf8JsonWriter writer, Envelope value, JsonSerializerOptions options) => throw new NotSupportedException();
    }
}
