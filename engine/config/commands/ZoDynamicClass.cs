/*
 * Stores a record's class id as a dictionary member under "_classId", next to the record's other
 * members.
 */
using Zorlane.Engine.Core;

namespace Zorlane.Engine.Config;

/// <summary>A record whose class can be given in the file.</summary>
public abstract class ZoDynamicClass : ZoDictionary
{
    public const string ClassIdKey = "_classId";

    private readonly ZoReadOnlyString _classId = new(ZoValidityChecks.NotEmpty);

    protected ZoDynamicClass(string classId)
    {
        _classId.SetValueInternal(classId, ZoValueSource.CodeDefault);
        // Only this constructor sets and adds the id; the one that takes checks does neither.
        Add(ClassIdKey, _classId, ZoValueSource.CodeDefault, definesParent: true);
    }

    protected ZoDynamicClass(ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks)
    {
    }

    public string ClassId
    {
        get
        {
            // Reading the id requires that it has been set.
            ZoAssert.IsNotNull(_classId.Value);
            return _classId.Value!;
        }
    }
}
