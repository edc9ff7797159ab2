using System.Buffers.Binary;
using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;
using System.Text;

namespace Engine;

/// <summary>Reads the Inter fonts. They are inside a .NET library, and the engine embeds this library as a resource.</summary>
static unsafe class InterFonts
{
    const string LibraryResource = "inter.bin";
    const string FontsResource = "!AvaloniaResources";

    /// <summary>Returns the file of a font, for example of "Inter-Bold".</summary>
    public static byte[] Read(string name)
    {
        using var stream = (UnmanagedMemoryStream)typeof(InterFonts).Assembly.GetManifestResourceStream(LibraryResource)!;
        using var library = new PEReader(stream.PositionPointer, (int)stream.Length);
        var metadata = library.GetMetadataReader();
        var resources = library.GetSectionData(library.PEHeaders.CorHeader!.ResourcesDirectory.RelativeVirtualAddress);
        foreach (var handle in metadata.ManifestResources)
        {
            var resource = metadata.GetManifestResource(handle);
            if (metadata.GetString(resource.Name) == FontsResource)
                return Find(name, new(resources.Pointer + resource.Offset, resources.Length - (int)resource.Offset));
        }
        throw new InvalidDataException("The fonts are missing from the embedded library.");
    }

    static byte[] Find(string name, ReadOnlySpan<byte> resource)
    {
        int Number(ReadOnlySpan<byte> from, int at) => BinaryPrimitives.ReadInt32LittleEndian(from[at..]);

        // The resource consists of: its length, the length of the index, the index, the files.
        var filesStart = 8 + Number(resource, 4);
        // The index consists of: a version, the number of files, and for each file its path, offset and size.
        var at = 16;
        for (var left = Number(resource, 12); left > 0; left--)
        {
            var path = Encoding.UTF8.GetString(resource.Slice(at + 1, resource[at]));
            at += 1 + resource[at];
            if (Path.GetFileNameWithoutExtension(path) == name)
                return resource.Slice(filesStart + Number(resource, at), Number(resource, at + 4)).ToArray();
            at += 8;
        }
        throw new InvalidDataException($"The family has no font {name}.");
    }
}
