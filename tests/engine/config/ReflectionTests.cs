using System.Reflection;
using Zorlane.Engine.Config;

namespace Zorlane.Engine.Tests.Config;

public sealed class ReflectionTests
{
    public static int Add(int a, int b) => a + b;
    public static string Add(string a, int b) => a + b;
    public static object Shout(string text) => text.ToUpperInvariant();

    [TestCase("Add", "ReflectionTests", "Zorlane.Engine.Tests.Config", null)]
    [TestCase("Subtract", "ReflectionTests", "Zorlane.Engine.Tests.Config", "Could not resolve method")]
    [TestCase("Add", "ReflectionTests", "Zorlane.Engine.Tests.Config.", "The Package must not end with a dot.")]
    [TestCase("Add", "Nowhere", null, "Invalid Type: Class could not be found.")]
    public void MethodMustExistWithItsSignature(string name, string type, string? package, string? fault)
    {
        var method = new ZoMethod(BindingFlags.Public | BindingFlags.Static, typeof(int), [typeof(int), typeof(int)])
            .Take($$"""{"Method":"{{name}}","Class":"{{type}}"{{(package is null ? "" : $",\"Package\":\"{package}\"")}}}""");
        Assert.That(method.DoCustomValidation(), Is.EqualTo(fault));
        Assert.That(method.GetSummaryString(), Is.EqualTo($"{type}: Int32 public static {name}(Int32, Int32)"));
    }

    [Test]
    public void MethodIsCalledByName()
    {
        var method = new ZoMethod(BindingFlags.Public | BindingFlags.Static, typeof(object), [typeof(string)]).Take("""{"Method":"Shout","Class":"Config.ReflectionTests"}""");
        Assert.That(method.Invoke("now"), Is.EqualTo("NOW"));
    }

    [TestCase("Gems: <inject>red</inject>, <inject>blue</inject>, <inject>red</inject>", ExpectedResult = "Gems: RED, BLUE, RED")]
    [TestCase("Gems: <inject>red", ExpectedResult = "Gems: <inject>red")]
    public string DocumentationIsWrittenByCode(string text) => new InjectDocumentationAttribute(nameof(Shout)).Inject(typeof(ReflectionTests), text);
}
