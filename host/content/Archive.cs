using System.Buffers.Binary;
using System.IO.Compression;
using System.Text;
using Microsoft.Win32.SafeHandles;

namespace Zorlane.Host;

/// <summary>An ordinary ZIP file, its entries read from any thread. Ours are stored; others may be deflated.</summary>
internal sealed class Archive : IDisposable
{
    private const uint EndMark = 0x06054b50, EntryMark = 0x02014b50, LocalMark = 0x04034b50;
    private const int EndSize = 22, EntrySize = 46, LocalSize = 30, LongestComment = 0xFFFF;
    private const ushort Stored = 0, Deflated = 8;

    private readonly Dictionary<string, Entry> _entries = [];
    private readonly SafeFileHandle _file;
    private readonly long _length;

    private readonly record struct Entry(uint Offset, int Packed, int Size, ushort Method);

    public Archive(string path)
    {
        _file = File.OpenHandle(path);
        try
        {
            _length = RandomAccess.GetLength(_file);
            ReadDirectory();
        }
        catch (Exception e)
        {
            _file.Dispose();
            throw new InvalidDataException($"{path} is no readable bundle: {e.Message}", e);
        }
    }

    public IEnumerable<string> Names => _entries.Keys;

    public bool Has(string name) => _entries.ContainsKey(name);

    public byte[] Read(string name)
    {
        var entry = _entries[name];
        // The lengths of name and extra field may differ from those in the directory.
        var local = ReadAt(entry.Offset, LocalSize);
        if (BinaryPrimitives.ReadUInt32LittleEndian(local) != LocalMark)
            throw new InvalidDataException($"The entry {name} isn't where the directory says.");
        long start = entry.Offset + LocalSize + BinaryPrimitives.ReadUInt16LittleEndian(local.AsSpan(26)) + BinaryPrimitives.ReadUInt16LittleEndian(local.AsSpan(28));
        var packed = ReadAt(start, entry.Packed);
        if (entry.Method == Stored)
            return packed;
        var content = new byte[entry.Size];
        using var stream = new DeflateStream(new MemoryStream(packed), CompressionMode.Decompress);
        stream.ReadExactly(content);
        return content;
    }

    public void Dispose() => _file.Dispose();

    private void ReadDirectory()
    {
        int tail = (int)Math.Min(_length, EndSize + LongestComment);
        ReadOnlySpan<byte> end = ReadAt(_length - tail, tail);
        Span<byte> mark = stackalloc byte[4];
        BinaryPrimitives.WriteUInt32LittleEndian(mark, EndMark);
        int at = end.LastIndexOf(mark);
        if (at < 0 || end.Length - at < EndSize)
            throw new InvalidDataException("it has no directory.");
        int count = BinaryPrimitives.ReadUInt16LittleEndian(end[(at + 10)..]);
        int size = (int)BinaryPrimitives.ReadUInt32LittleEndian(end[(at + 12)..]);
        ReadOnlySpan<byte> directory = ReadAt(BinaryPrimitives.ReadUInt32LittleEndian(end[(at + 16)..]), size);
        for (int i = 0; i < count; i++)
        {
            if (BinaryPrimitives.ReadUInt32LittleEndian(directory) != EntryMark)
                throw new InvalidDataException("its directory is broken.");
            int name = BinaryPrimitives.ReadUInt16LittleEndian(directory[28..]);
            int extra = BinaryPrimitives.ReadUInt16LittleEndian(directory[30..]) + BinaryPrimitives.ReadUInt16LittleEndian(directory[32..]);
            var entry = new Entry(
                BinaryPrimitives.ReadUInt32LittleEndian(directory[42..]),
                checked((int)BinaryPrimitives.ReadUInt32LittleEndian(directory[20..])),
                checked((int)BinaryPrimitives.ReadUInt32LittleEndian(directory[24..])),
                BinaryPrimitives.ReadUInt16LittleEndian(directory[10..]));
            string path = Encoding.UTF8.GetString(directory.Slice(EntrySize, name));
            if (entry.Method is not (Stored or Deflated))
                throw new InvalidDataException($"{path} is packed in a way that isn't known here.");
            if (!path.EndsWith('/'))
                _entries[path] = entry;
            directory = directory[(EntrySize + name + extra)..];
        }
    }

    private byte[] ReadAt(long offset, int length)
    {
        // Checked first, so that a broken number can't ask for gigabytes.
        if (length < 0 || offset < 0 || offset + length > _length)
            throw new InvalidDataException("it ends too early.");
        var bytes = new byte[length];
        for (int done = 0; done < length;)
        {
            int read = RandomAccess.Read(_file, bytes.AsSpan(done), offset + done);
            if (read == 0)
                throw new InvalidDataException("it ends too early.");
            done += read;
        }
        return bytes;
    }
}
