/*
 * Checks by reflection that the generated factory can create the concrete classes that records
 * hold as elements of their containers. ElementClasses walks the declared fields of the records in
 * two assemblies and yields the element classes it finds. The test then asks the factory for each
 * of them and collects those that give null, so that one failure names them all.
 */
using System.Linq;
using System.Reflection;
using Zorlane.Engine.Config;
using Zorlane.Engine.Config.Generated;

namespace Lumbrel.Tests.Data;

public sealed class ValueFactoryTests
{
    /// <summary>Rare classes that aren't in the registry and are created through the search for constructors.</summary>
    private static readonly Type[] _leftOut = [typeof(ZoClientConfigFileAsset<ZoABTest>)];

    [Test]
    public void MakesWhateverSchemasHoldByClass()
    {
        var factory = ZoValueFactory.GetFactory();
        Assert.That(factory, Is.TypeOf<ZoGeneratedValueFactory>());

        // A set, because ElementClasses yields a class again for each further field that holds it.
        var missing = new SortedSet<string>(StringComparer.Ordinal);
        foreach (var type in ElementClasses().Where(type => !type.IsAbstract && !_leftOut.Contains(type)))
        {
            // A class passes if Get returns exactly this type and a second call returns another
            // object, so that two elements can't share one instance.
            var made = factory!.Get(type);
            if (made is null)
                missing.Add(type.ToString());
            else
                Assert.That((made.GetType(), ReferenceEquals(made, factory.Get(type))), Is.EqualTo((type, false)));
        }
        Assert.That(missing, Is.Empty, "add a line for each to ZoGeneratedValueFactory");
    }

    /// <summary>The element classes of dictionaries, lists and unions in the fields of all records.</summary>
    private static IEnumerable<Type> ElementClasses()
    {
        var records = new[] { typeof(ZoValue).Assembly, typeof(ZoGeneratedValueFactory).Assembly }
            .SelectMany(assembly => assembly.GetTypes())
            .Where(type => type.IsSubclassOf(typeof(ZoValue)) && !type.IsGenericType);
        foreach (var record in records)
        {
            foreach (var field in record.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                // Climbs the base classes, because a field's type may derive from a generic
                // container without being generic itself.
                for (var type = field.FieldType; type is not null && type.IsSubclassOf(typeof(ZoValue)); type = type.BaseType)
                {
                    var element = type.IsGenericType ? type.GetGenericArguments()[0] : null;
                    if (element is not null && element.IsSubclassOf(typeof(ZoValue)) && type.IsAssignableTo(typeof(IZoValueContainer)))
                        yield return element;
                }
            }
        }
    }
}
