/*
 * Turns the three header objects into NRBF messages and back. The public Write overloads pass a
 * class name and an ordered list of members to the private Write, which lays out the records and
 * leaves each value to WriteValue. Read decodes one message, picks the header class by its type
 * name and fetches the members by name. Both sides take these names from nameof, so renaming a
 * header class or property changes the format, and archives written before no longer match.
 */
using System.Formats.Nrbf;
using System.Text;

namespace Zorlane.Engine.Core;

/// <summary>
/// Reads and writes an archive's headers, each as one message in the binary format MS-NRBF. Only the three header classes are
/// ever created from a file's contents.
/// </summary>
internal static class ZoArchiveMessage
{
    /// <summary>
    /// Serves as the library name and as the prefix of each class name written, such as
    /// Zorlane.Engine.ZoArchiveHeader. Read compares only the part after the last dot.
    /// </summary>
    private const string Library = "Zorlane.Engine";
    private const int RootId = 1;
    private const int LibraryId = 2;

    private enum RecordType : byte { StreamHeader = 0, ClassWithMembersAndTypes = 5, String = 6, Null = 10, End = 11, Library = 12 }

    private enum MemberKind : byte { Primitive = 0, String = 1 }

    private enum Primitive : byte { Int32 = 8, Int64 = 9 }

    /// <summary>Reads exactly one message. Returns null for anything but an archive's header.</summary>
    /// <exception cref="EndOfStreamException">The data ends before the message does.</exception>
    public static object? Read(Stream stream)
    {
        // The stream must stay open, because more messages or a file's bytes follow this one.
        if (NrbfDecoder.Decode(stream, leaveOpen: true) is not ClassRecord record)
            return null;
        return record.TypeName.Name switch
        {
            nameof(ZoArchiveBlobHeader) => new ZoArchiveBlobHeader
            {
                Id = record.GetString(nameof(ZoArchiveBlobHeader.Id)),
                ContentSize = record.GetInt64(nameof(ZoArchiveBlobHeader.ContentSize)),
            },
            nameof(ZoArchiveHeader) => new ZoArchiveHeader { Version = record.GetInt32(nameof(ZoArchiveHeader.Version)) },
            nameof(ZoArchiveFileHeader) => new ZoArchiveFileHeader
            {
                FileName = record.GetString(nameof(ZoArchiveFileHeader.FileName)) ?? "",
                Guid = record.GetString(nameof(ZoArchiveFileHeader.Guid)),
                DataSize = record.GetInt64(nameof(ZoArchiveFileHeader.DataSize)),
            },
            _ => null,
        };
    }

    public static void Write(Stream stream, ZoArchiveBlobHeader header) => Write(
        stream, nameof(ZoArchiveBlobHeader), (nameof(header.Id), header.Id), (nameof(header.ContentSize), header.ContentSize));

    public static void Write(Stream stream, ZoArchiveHeader header) => Write(
        stream, nameof(ZoArchiveHeader), (nameof(header.Version), header.Version));

    public static void Write(Stream stream, ZoArchiveFileHeader header) => Write(
        stream,
        nameof(ZoArchiveFileHeader),
        (nameof(header.FileName), header.FileName),
        (nameof(header.Guid), header.Guid),
        (nameof(header.DataSize), header.DataSize));

    private static void Write(Stream stream, string className, params (string Name, object? Value)[] members)
    {
        using var writer = new BinaryWriter(stream, Encoding.UTF8, leaveOpen: true);
        writer.Write((byte)RecordType.StreamHeader);
        writer.Write(RootId);
        writer.Write(-1); // no header
        writer.Write(1); // version 1.0
        writer.Write(0);
        writer.Write((byte)RecordType.Library);
        writer.Write(LibraryId);
        writer.Write(Library);

        writer.Write((byte)RecordType.ClassWithMembersAndTypes);
        writer.Write(RootId);
        writer.Write(Library + "." + className);
        writer.Write(members.Length);
        foreach (var (name, _) in members)
            writer.Write(name);
        // Names, kinds and primitive types are three separate runs, each in member order, and the
        // last one skips strings. A file header gives three names, the kinds 1, 1, 0 and the
        // single type 9. A null value counts as a string here.
        foreach (var (_, value) in members)
            writer.Write((byte)(value is int or long ? MemberKind.Primitive : MemberKind.String));
        foreach (var (_, value) in members)
        {
            if (value is int or long)
                writer.Write((byte)(value is int ? Primitive.Int32 : Primitive.Int64));
        }
        writer.Write(LibraryId);

        // Ids must be unique within a message, and 1 and 2 are taken, so members count from 3. In
        // a file header FileName gets 3 and Guid 4; DataSize uses up 5, but a number is written
        // without its id.
        int id = LibraryId;
        foreach (var (_, value) in members)
            WriteValue(writer, value, ++id);
        writer.Write((byte)RecordType.End);
    }

    private static void WriteValue(BinaryWriter writer, object? value, int id)
    {
        // Numbers are written bare, since their type was declared before; strings and nulls start
        // with a record type.
        switch (value)
        {
            case int number:
                writer.Write(number);
                break;
            case long number:
                writer.Write(number);
                break;
            case string text:
                writer.Write((byte)RecordType.String);
                writer.Write(id);
                writer.Write(text);
                break;
            default:
                writer.Write((byte)RecordType.Null);
                break;
        }
    }
}
