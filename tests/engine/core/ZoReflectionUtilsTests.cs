using System.Linq;
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;

namespace Zorlane.Engine.Tests;

public class ZoReflectionUtilsTests
{
    private class Base<T>
    {
        [Tooltip("Of <inject>gems</inject>"), InjectDocumentation(nameof(Write))]
        public int Count;

        public static string Write(string what) => "three " + what;
    }

    private sealed class Derived : Base<int>;

    [Test]
    public void FindsTypesByTheEndOfTheirNames()
    {
        var module = typeof(ZoReflectionUtils).Assembly;
        Assert.That(ZoReflectionUtils.TryFindType(module, "ReflectionUtils", package: null), Is.EqualTo(typeof(ZoReflectionUtils)));
        Assert.That(ZoReflectionUtils.TryFindType(module, "ZoReflectionUtils", "Zorlane.Elsewhere"), Is.Null);
        Assert.That(ZoReflectionUtils.TryFindType("ZoReflectionUtils", "Core", "Zorlane.Engine"), Is.EqualTo(typeof(ZoReflectionUtils)));
        Assert.That(ZoReflectionUtils.TryFindType("ZoReflectionUtils", null, "HostEditor"), Is.Null);
        Assert.That(() => ZoReflectionUtils.HostEditor, Throws.Exception.With.Message.EqualTo("Could not find assembly HostEditor"));
        Assert.That(ZoReflectionUtils.TryGetAssembly("Zorlane"), Is.Null);
    }

    [Test]
    public void FindsWhatDerivesFromAnOpenGenericType()
    {
        var found = ZoReflectionUtils.FindDerivedTypes(typeof(Base<>), GetType().Assembly);
        Assert.That(found, Is.EqualTo(new[] { typeof(Derived) }));
        Assert.That(ZoReflectionUtils.FindDerivedTypes(typeof(ZoYieldInstruction), typeof(ZoYield).Assembly).Count(type => !type.IsAbstract), Is.GreaterThan(10));
    }

    [Test]
    public void InvokesAndCompletesTexts()
    {
        Assert.That(ZoReflectionUtils.InvokePublicStaticMethod(typeof(Base<int>), "Write", "gems"), Is.EqualTo("three gems"));
        Assert.That(
            () => ZoReflectionUtils.InvokePublicStaticMethod(typeof(Derived), "Missing"),
            Throws.Exception.With.Message.StartsWith("Could not find method Missing with binding flags Static, Public in type "));
        Assert.That(ZoReflectionUtils.GetTooltip("Count", typeof(Base<int>)), Is.EqualTo("Of three gems"));
        Assert.That(ZoReflectionUtils.GetTooltip("Missing", typeof(Base<int>)), Is.Null);
    }
}
