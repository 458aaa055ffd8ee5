using System.Collections.Concurrent;
using System.Linq;
using System.Reflection;
using Zorlane.Engine.Core;

namespace Zorlane.Engine.Config;

public partial class ZoDictionary<TValue>
{
    /// <summary>The value fields of each record class, in the order in which they are written.</summary>
    private static readonly ConcurrentDictionary<Type, FieldInfo[]> _fields = [];
    private static readonly Func<Type, FieldInfo[]> _findValueFields = FindValueFields;

    IReadOnlyCollection<string> IZoRecord.FieldNames => Array.ConvertAll(_fields.GetOrAdd(GetType(), FindValueFields), known => known.Name);

    /// <summary>
    /// Returns the table for writing. A dictionary that a layer made undefined gets a new table with the record's fields.
    /// </summary>
    private ZoTable<TValue> EnsureTable()
    {
        if (Value is null)
            AutoAddFields(setToDefault: false, ZoValueSource.Any);
        return Value!;
    }

    /// <summary>Adds the record's fields as children again, with their current content or their defaults.</summary>
    private void AutoAddFields(bool setToDefault, ZoValueSource source)
    {
        var fields = _fields.GetOrAdd(GetType(), _findValueFields);
        var table = Value;
        if (table is null)
            SetContent(table = new ZoTable<TValue>(fields.Length));

        foreach (var field in fields)
        {
            object? content = field.GetValue(this);
            if (content is null)
                throw new InvalidOperationException(Describe("Serialized field defined in a ZoDictionary must be initialized: Field name={0} in class={1}", field));
            if (content is not TValue value)
                throw new InvalidOperationException(Describe("Serialized field in ZoDictionary is of the wrong type.  Field name={0} cannot be converted to type={2} in class={1}", field));

            if (table.ContainsKey(field.Name))
                table[field.Name] = value;
            else
                table.Append(field.Name, value);
            value.SetKey(field.Name);
            value.Container = this;
            if (value.DoesExist)
                OnChildSourceChanged(value, value.Source, definesParent: false);
            if (setToDefault)
                value.SetToDefault(source == ZoValueSource.Any ? value.Source : source);
        }
    }

    private static string Describe(string fault, FieldInfo field) =>
        ZoDebug.FormatStringSafe(fault, field.Name, field.DeclaringType, typeof(TValue));

    /// <summary>All value fields of the class itself, then the non-private ones of its bases, starting with the nearest base.</summary>
    private static FieldInfo[] FindValueFields(Type record)
    {
        var fields = new List<FieldInfo>();
        for (var type = record; type is not null && type != typeof(ZoValue); type = type.BaseType)
        {
            fields.AddRange(type
                .GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
                .Where(field => typeof(ZoValue).IsAssignableFrom(field.FieldType) && (type == record || !field.IsPrivate))
                .OrderBy(field => field.MetadataToken));
        }
        return [.. fields];
    }
}
