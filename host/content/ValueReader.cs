using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using System.Reflection;
using System.Text;
using System.Text.Json;

namespace Zorlane.Host;

/// <summary>
/// Converts authored JSON into the values of fields, and reports faults. Each file has a reader of its own, which keeps track of
/// its position for the messages.
/// </summary>
internal sealed class ValueReader(AssetSource source)
{
    private readonly List<string> _place = [];

    /// <summary>The object that references with a leading "." start from. Null outside of scenes and templates.</summary>
    public SceneObject? Here { get; set; }

    /// <summary>The objects that references with a leading "/" start from.</summary>
    public IReadOnlyList<SceneObject> Roots { get; set; } = [];

    /// <summary>Fault messages give paths from the scene's roots ("/Board/Frame") instead of from the template's root ("./Art").</summary>
    public bool IsScene { get; set; }

    public void Enter(string place) => _place.Add(place);

    public void Leave() => _place.RemoveAt(_place.Count - 1);

    public void Fault(Node at, string message) => source.Fault(at.Line, DescribePlace(), message);

    /// <summary>Reads the asset of a settings file.</summary>
    public Asset? ReadAsset(Node node, string name)
    {
        if (!TryMake(typeof(Asset), node, out object? made))
            return null;
        var asset = (Asset)made;
        asset.Name = name;
        source.Keep(asset);
        Fill(asset, node);
        if (source.FindsEmpty)
            FindEmpty(asset, node.Line);
        return asset;
    }

    /// <summary>Sets the fields that the record contains. The others keep their values.</summary>
    public void Fill(object owner, Node record)
    {
        if (record.Kind != JsonValueKind.Object)
        {
            Fault(record, $"expected a record {{ … }}, found {Describe(record)}");
            return;
        }
        var map = FieldMap.Of(owner.GetType());
        foreach (var (name, node) in record.Members)
        {
            if (name == "class")
                continue;
            Enter($".{name}");
            if (map.Find(name) is not { } field)
                Fault(node, "no such field" + Spelling.Suggest(name, Array.ConvertAll(map.Fields, f => f.Name)));
            else if (TryRead(field.Type, node, out object? value))
                Fill(owner, field, value, node);
            Leave();
        }
    }

    /// <summary>Reports fields that must be filled but are empty.</summary>
    public void FindEmpty(object owner, int line)
    {
        foreach (var field in FieldMap.Of(owner.GetType()).Fields)
        {
            if (field.IsPlain && field.Type != typeof(string))
                continue;
            object? value = field.Get(owner);
            if (value is HostObject)
                continue;
            Enter($".{field.Name}");
            if (value is null && !field.MayBeEmpty)
                source.FaultEmpty(line, DescribePlace(), $"is empty, expected {DescribeType(field.Type)}");
            else if (value is IList list)
                FindEmptyItems(list, line);
            else if (value is not (null or string))
                FindEmpty(value, line);
            Leave();
        }
    }

    public bool TryRead(Type type, Node node, out object? value)
    {
        value = null;
        if (Nullable.GetUnderlyingType(type) is { } inner)
            return node.Kind == JsonValueKind.Null || TryRead(inner, node, out value);
        if (node.Kind == JsonValueKind.Null)
            return !type.IsValueType || Refuse(type, node);
        if (type == typeof(string))
            return node.Kind == JsonValueKind.String ? Accept(node.Text, out value) : Refuse(type, node);
        if (type == typeof(bool))
            return node.Kind is JsonValueKind.True or JsonValueKind.False ? Accept(node.Kind == JsonValueKind.True, out value) : Refuse(type, node);
        if (type.IsEnum)
            return TryReadEnum(type, node, out value);
        if (type.IsPrimitive)
            return TryReadNumber(type, node, out value);
        if (type == typeof(Color))
            return node.Kind == JsonValueKind.String && Color.TryParse(node.Text, out var color) ? Accept(color, out value) : Refuse(type, node);
        if (FindItemType(type) is { } itemType)
            return TryReadList(type, itemType, node, out value);
        if (IsReference(type) && node.Kind == JsonValueKind.String)
            return TryFind(type, node, out value);
        return node.Kind switch
        {
            JsonValueKind.Array => TryConstruct(type, node, out value),
            JsonValueKind.Object => TryReadRecord(type, node, out value),
            _ => TryReadAlone(type, node, out value),
        };
    }

    public static string Describe(Node node) => node.Kind switch
    {
        JsonValueKind.String => $"the text \"{node.Text}\"",
        JsonValueKind.Number => $"the number {node.Text}",
        JsonValueKind.Array => node.Items.Count == 1 ? "a list of 1 value" : $"a list of {node.Items.Count} values",
        JsonValueKind.Object => "a record { … }",
        _ => node.Text,
    };

    private static bool Accept(object read, out object? value)
    {
        value = read;
        return true;
    }

    private static bool IsReference(Type type) => type.IsAssignableTo(typeof(HostObject)) || type.IsInterface;

    private static Type? FindItemType(Type type)
    {
        if (type.IsArray)
            return type.GetElementType();
        return type.IsGenericType && type.IsAssignableTo(typeof(IEnumerable)) && type.IsAssignableFrom(typeof(List<>).MakeGenericType(type.GetGenericArguments()[0]))
            ? type.GetGenericArguments()[0]
            : null;
    }

    private static string DescribeType(Type type)
    {
        if (type == typeof(string))
            return "a text";
        if (type == typeof(bool))
            return "true or false";
        if (type.IsEnum)
            return $"one of {string.Join(", ", Enum.GetNames(type))}";
        if (type.IsPrimitive)
            return type == typeof(float) || type == typeof(double) ? "a number" : "a whole number";
        if (type == typeof(Color))
            return "a colour \"#rrggbb\" or \"#rrggbbaa\"";
        if (type == typeof(Vector2))
            return "two numbers [x, y]";
        if (type == typeof(Vector3))
            return "two or three numbers [x, y, z]";
        if (type == typeof(Vector4))
            return "four numbers [x, y, z, w]";
        if (Nullable.GetUnderlyingType(type) is { } inner)
            return DescribeType(inner);
        if (FindItemType(type) is { } item)
            return $"a list of {item.Name}";
        return "AEIOU".Contains(type.Name[0]) ? $"an {type.Name}" : $"a {type.Name}";
    }

    private bool Refuse(Type type, Node node)
    {
        Fault(node, $"expected {DescribeType(type)}, found {Describe(node)}");
        return false;
    }

    private void Fill(object owner, ContentField field, object? value, Node node)
    {
        if (value is null && !field.MayBeEmpty)
        {
            Refuse(field.Type, node);
            return;
        }
        try
        {
            field.Set(owner, value);
        }
        catch (Exception e)
        {
            Fault(node, $"{Describe(node)} was refused: {e.Message}");
        }
    }

    private void FindEmptyItems(IList list, int line)
    {
        for (int i = 0; i < list.Count; i++)
        {
            if (list[i] is null or string or HostObject || list[i]!.GetType().IsPrimitive)
                continue;
            Enter($"[{i}]");
            FindEmpty(list[i]!, line);
            Leave();
        }
    }

    private bool TryReadEnum(Type type, Node node, out object? value)
    {
        value = null;
        if (node.Kind != JsonValueKind.String)
            return Refuse(type, node);
        // Enum.TryParse would also accept a number in the string.
        if (node.Text.Length > 0 && char.IsLetter(node.Text[0]) && Enum.TryParse(type, node.Text, out value))
            return true;
        string meant = Spelling.Suggest(node.Text, Enum.GetNames(type));
        Fault(node, $"no {type.Name} \"{node.Text}\"{(meant.Length > 0 ? meant : $", expected {DescribeType(type)}")}");
        return false;
    }

    private bool TryReadNumber(Type type, Node node, out object? value)
    {
        value = null;
        if (node.Kind != JsonValueKind.Number)
            return Refuse(type, node);
        double number = node.Number;
        try
        {
            value = type switch
            {
                _ when type == typeof(float) => (float)number,
                _ when type == typeof(double) => number,
                _ when number != Math.Truncate(number) => null,
                _ => Convert.ChangeType((decimal)number, type),
            };
        }
        catch (OverflowException)
        {
        }
        return value is not null || Refuse(type, node);
    }

    private bool TryReadList(Type type, Type itemType, Node node, out object? value)
    {
        value = null;
        if (node.Kind != JsonValueKind.Array)
            return Refuse(type, node);
        var items = (IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(itemType))!;
        for (int i = 0; i < node.Items.Count; i++)
        {
            Enter($"[{i}]");
            if (TryRead(itemType, node.Items[i], out object? item))
                items.Add(item);
            Leave();
        }
        value = items;
        if (type.IsArray)
        {
            var array = Array.CreateInstance(itemType, items.Count);
            items.CopyTo(array, 0);
            value = array;
        }
        return true;
    }

    /// <summary>Creates a value such as a vector or a key from a list of its constructor's arguments.</summary>
    private bool TryConstruct(Type type, Node node, out object? value)
    {
        value = null;
        if (type == typeof(Vector2) || type == typeof(Vector3) || type == typeof(Vector4))
            return TryReadVector(type, node, out value);
        foreach (var constructor in type.GetConstructors())
        {
            var parameters = constructor.GetParameters();
            if (parameters.Length == 0 || parameters[0].ParameterType == type)
                continue;
            object?[] values = new object?[parameters.Length];
            if (parameters.Length == 1 && parameters[0].ParameterType.IsArray)
            {
                if (!TryRead(parameters[0].ParameterType, node, out values[0]))
                    return false;
                return Accept(constructor.Invoke(values), out value);
            }
            if (parameters.Length < node.Items.Count || !Array.TrueForAll(parameters, p => p.ParameterType.IsPrimitive))
                continue;
            if (parameters.Length > node.Items.Count && !parameters[node.Items.Count].HasDefaultValue)
                continue;
            for (int i = 0; i < parameters.Length; i++)
            {
                if (i >= node.Items.Count)
                    values[i] = parameters[i].DefaultValue;
                else if (!TryRead(parameters[i].ParameterType, node.Items[i], out values[i]))
                    return false;
            }
            return Accept(constructor.Invoke(values), out value);
        }
        return Refuse(type, node);
    }

    private bool TryReadVector(Type type, Node node, out object? value)
    {
        value = null;
        Span<float> numbers = stackalloc float[4];
        int length = type == typeof(Vector2) ? 2 : type == typeof(Vector3) ? 3 : 4;
        if (node.Items.Count != length && !(length == 3 && node.Items.Count == 2))
            return Refuse(type, node);
        for (int i = 0; i < node.Items.Count; i++)
        {
            if (!TryReadNumber(typeof(float), node.Items[i], out object? number))
                return false;
            numbers[i] = (float)number!;
        }
        value = length switch
        {
            2 => new Vector2(numbers),
            3 => new Vector3(numbers),
            _ => new Vector4(numbers),
        };
        return true;
    }

    private bool TryReadRecord(Type type, Node node, out object? value)
    {
        if (!TryMake(type, node, out value))
            return false;
        Fill(value, node);
        return true;
    }

    /// <summary>Creates a value of the type, or of the derived class that the record names.</summary>
    private bool TryMake(Type type, Node node, [NotNullWhen(true)] out object? value)
    {
        value = null;
        var made = type;
        if (node["class"] is { } name)
        {
            if (ClassNames.Find(name.Text, type) is not { } named)
            {
                Fault(name, $"no {type.Name} class \"{name.Text}\"{Spelling.Suggest(name.Text, ClassNames.GetNames(type))}");
                return false;
            }
            made = named;
        }
        else if (type.IsAbstract && node.Kind == JsonValueKind.Object)
        {
            Fault(node, $"needs a \"class\" that is {DescribeType(type)}");
            return false;
        }
        bool canBeMade = made.IsValueType || made.GetConstructor(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, []) is not null;
        if (node.Kind != JsonValueKind.Object || !canBeMade || made.IsAssignableTo(typeof(Component)))
            return Refuse(type, node);
        value = Activator.CreateInstance(made, nonPublic: true)!;
        return true;
    }

    private bool TryReadAlone(Type type, Node node, out object? value)
    {
        value = null;
        if (type.IsAbstract || FieldMap.Of(type).Alone is not { } field)
            return Refuse(type, node);
        if (!TryRead(field.Type, node, out object? alone))
            return false;
        value = Activator.CreateInstance(type, nonPublic: true)!;
        field.Set(value, alone);
        return true;
    }

    private bool TryFind(Type type, Node node, out object? value)
    {
        value = null;
        if (node.Text.Length > 0 && node.Text[0] is '.' or '/')
        {
            var found = FindObject(node);
            if (found is null)
                return false;
            value = Assets.As(found, type);
            if (value is null)
                Fault(node, $"\"{node.Text}\" has no {type.Name}, only {string.Join(", ", found.Components.ConvertAll(c => c.GetType().Name))}");
            return value is not null;
        }
        value = source.Find(node.Text, type, out string? fault);
        if (fault is not null)
            source.Fault(node.Line, DescribePlace(), fault, node.Text);
        return value is not null;
    }

    private SceneObject? FindObject(Node node)
    {
        string[] names = node.Text.Split('/', StringSplitOptions.RemoveEmptyEntries);
        var at = node.Text[0] == '.' ? Here : null;
        if (at is null && node.Text[0] == '.')
        {
            Fault(node, $"\"{node.Text}\" means an object, and here are none");
            return null;
        }
        for (int i = 0; i < names.Length; i++)
        {
            var next = names[i] switch
            {
                "." => at,
                ".." => at?.Transform.Parent?.Object,
                _ => Find(at, names[i]),
            };
            if (next is null)
            {
                string start = string.Concat(node.Text[0] == '/' ? "/" : "", string.Join('/', names[..i]), i > 0 ? "/" : "");
                string rest = string.Concat(Array.ConvertAll(names[(i + 1)..], name => $"/{name}"));
                var known = new List<string>();
                foreach (var it in GetBelow(at))
                    known.Add(start + it.Name + rest);
                Fault(node, $"no object \"{node.Text}\"{Spelling.Suggest(start + names[i] + rest, known)}");
                return null;
            }
            at = next;
        }
        return at;
    }

    private SceneObject? Find(SceneObject? above, string name)
    {
        foreach (var it in GetBelow(above))
        {
            if (it.Name == name)
                return it;
        }
        return null;
    }

    private IEnumerable<SceneObject> GetBelow(SceneObject? above)
    {
        if (above is null)
            return Roots;
        return above.Transform.ChildList.ConvertAll(child => child.Object);
    }

    /// <summary>Returns a place such as "./Hit0/Art Picture.Sprite", in a scene "/Board/Frame Picture.Sprite".</summary>
    private string DescribePlace()
    {
        var text = new StringBuilder();
        if (Here is not null)
        {
            string path = Here.Path;
            text.Append(IsScene ? "/" : ".").Append(IsScene ? path : path[Here.Transform.Root.Name.Length..]);
        }
        foreach (string part in _place)
            text.Append(part);
        return Here is null ? text.ToString().TrimStart('.') : text.ToString();
    }
}
