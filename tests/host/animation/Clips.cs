/*
 * Turns JSON text into clips for the tests, either insisting on no faults or handing them to the
 * caller. Every asset that a clip refers to resolves to null.
 */
using System.Linq;
using System.Text;

namespace Zorlane.Host.Tests;

/// <summary>Reads clips in the format of authored files.</summary>
internal static class Clips
{
    public static Clip Read(string json)
    {
        var faults = new List<ContentFault>();
        var clip = Read(json, faults);
        Assert.That(faults, Is.Empty);
        return clip;
    }

    public static Clip Read(string json, List<ContentFault> faults)
    {
        // The tests' own assembly is included so that clips can name components such as Lamp.
        var types = typeof(Component).Assembly.GetTypes().Concat(typeof(Clips).Assembly.GetTypes());
        var reader = new ClipReader("Assets/Clips/test.clip", name => types.FirstOrDefault(type => type.Name == name), (_, _, _) => null, faults.Add);
        return reader.Read(Node.Read(Encoding.UTF8.GetBytes(json)));
    }
}
