using System.Reflection;
using System.Reflection.Emit;

namespace Zorlane.Engine.Tests;

/// <summary>Replaces the real game's assembly, in which the application looks for its main class.</summary>
internal static class TestGame
{
    private static bool _isDefined;

    public static void Define()
    {
        if (_isDefined)
            return;
        _isDefined = true;
        var assembly = AssemblyBuilder.DefineDynamicAssembly(new AssemblyName("Assembly-Brevix"), AssemblyBuilderAccess.Run);
        var module = assembly.DefineDynamicModule("Main");
        module.DefineType("Tested.Main", TypeAttributes.Public, typeof(TestMain)).CreateType();
        module.DefineType("Tested.NotMain", TypeAttributes.Public).CreateType();
    }
}
