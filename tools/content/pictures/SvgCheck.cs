/*
 * Checks one SVG file entirely within the constructor: it parses the document, examines all
 * elements, then reads the settings on the root. Malformed XML and broken rules are collected as
 * faults instead of thrown, so one run can report several. The measurements are reliable only
 * while Faults is empty, because a refused value leaves 0 or null behind.
 */
using System.Globalization;
using System.Linq;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using Zorlane.Host;

namespace Lumbrel.Content.Pictures;

/// <summary>
/// Finds features that the SVG library ignores silently or draws differently from a browser, and reads the settings on the root:
/// <c>data-pixels</c>, the width on the page if the common scale isn't suitable; <c>data-cut</c>, the borders that keep their
/// width when the picture is stretched; <c>data-border</c>, the drawn width of these borders, in squares.
/// </summary>
internal sealed partial class SvgCheck
{
    /// <summary>Features that the library draws incorrectly, each with an alternative.</summary>
    private static readonly Dictionary<string, string> _refused = new()
    {
        ["text"] = "lettering isn't drawn the same everywhere; draw the letters as paths",
        ["image"] = "a picture inside a picture; draw it as shapes",
        ["filter"] = "two shapes of equal bounds share it by mistake; write filter=\"blur(4px)\" on the shape",
        ["style"] = "style sheets aren't read; write the attributes on the shape",
    };

    private readonly ContentFile _file;
    private readonly List<ContentFault> _faults = [];

    public SvgCheck(ContentFile file)
    {
        _file = file;
        XElement root;
        try
        {
            root = XDocument.Load(file.Open(), LoadOptions.SetLineInfo).Root!;
        }
        catch (XmlException broken)
        {
            _faults.Add(new ContentFault(file.Path, broken.LineNumber, "", broken.Message));
            return;
        }
        CheckElements(root);
        ReadRoot(root);
    }

    public IReadOnlyList<ContentFault> Faults => _faults;

    public float Width { get; private set; }

    public float Height { get; private set; }

    public float? Pixels { get; private set; }

    public float Cut { get; private set; }

    public float? Border { get; private set; }

    private void ReadRoot(XElement root)
    {
        // Number turns an unreadable part into -1, which the pattern below refuses, as it does a
        // missing viewBox (an empty array) or an origin other than 0 0.
        float[] box = [.. ((string?)root.Attribute("viewBox") ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Number)];
        if (box is not [0, 0, > 0, > 0])
            Fault(root, "viewBox", "expected \"0 0 WIDTH HEIGHT\", 256 for each board square");
        else
            (Width, Height) = (box[2], box[3]);

        Pixels = Read(root, "data-pixels");
        Cut = Read(root, "data-cut") ?? 0;
        Border = Read(root, "data-border");
        // In a picture 256 wide and high, a cut of 100 passes (200), while 130 is refused (260).
        // After a refused viewBox both sizes are 0, so any cut is reported as well.
        if (Cut * 2 > Math.Min(Width, Height))
            Fault(root, "data-cut", $"{Cut} from each side leaves nothing between");
    }

    /// <summary>
    /// Null means either absent or refused, but only a refused value adds a fault. An explicit 0 is
    /// refused, too.
    /// </summary>
    private float? Read(XElement root, string name)
    {
        if (root.Attribute(name) is not { } attribute)
            return null;
        float number = Number(attribute.Value);
        if (number > 0)
            return number;
        Fault(root, name, $"\"{attribute.Value}\", expected a number above 0");
        return null;
    }

    private void CheckElements(XElement root)
    {
        // Collected before the loop, so that a shape may refer to an element further down.
        var ids = root.DescendantsAndSelf().Select(element => (string?)element.Attribute("id")).OfType<string>().ToHashSet();
        foreach (var element in root.DescendantsAndSelf())
        {
            // Only elements are refused here: a filter attribute passes, a filter element doesn't.
            if (_refused.TryGetValue(element.Name.LocalName, out string? instead))
                Fault(element, $"<{element.Name.LocalName}>", instead);
            // An href such as "#a" is wrapped into "url(#a)" so that one pattern serves both
            // notations. LocalName includes xlink:href.
            foreach (var attribute in element.Attributes())
                foreach (Match reference in Reference().Matches(attribute.Name.LocalName == "href" ? $"url({attribute.Value})" : attribute.Value))
                    if (!ids.Contains(reference.Groups[1].Value))
                        Fault(element, attribute.Name.LocalName, $"nothing has the id \"{reference.Groups[1].Value}\"");
        }
    }

    private void Fault(XElement at, string place, string message) =>
        _faults.Add(new ContentFault(_file.Path, ((IXmlLineInfo)at).LineNumber, place, message));

    /// <summary>
    /// The -1 for unreadable text works as a marker because both callers refuse negative numbers.
    /// </summary>
    private static float Number(string text) => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float number) ? number : -1;

    [GeneratedRegex(@"url\(#([^)]*)\)")]
    private static partial Regex Reference();
}
