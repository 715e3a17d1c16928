// Marks every method of a compiled assembly as not to be built into its callers, where a script couldn't replace it any more.
using System.Buffers.Binary;
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;

const int FlagsInRow = 4; // after the address of the body

byte[] image = File.ReadAllBytes(args[0]);
using var file = new PEReader(new MemoryStream(image));
var metadata = file.GetMetadataReader();
int table = file.PEHeaders.MetadataStartOffset + metadata.GetTableMetadataOffset(TableIndex.MethodDef);
int rowSize = metadata.GetTableRowSize(TableIndex.MethodDef);
foreach (var handle in metadata.MethodDefinitions)
{
    var method = metadata.GetMethodDefinition(handle);
    if (method.RelativeVirtualAddress == 0) continue; // it has no body
    var flags = method.ImplAttributes & ~MethodImplAttributes.AggressiveInlining | MethodImplAttributes.NoInlining;
    int row = table + (MetadataTokens.GetRowNumber(handle) - 1) * rowSize;
    BinaryPrimitives.WriteUInt16LittleEndian(image.AsSpan(row + FlagsInRow), (ushort)flags);
}
File.WriteAllBytes(args[0], image);
