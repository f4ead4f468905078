using System.Collections.Immutable;
using System.Reflection;
using System.Reflection.Emit;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;

namespace Lanternhold.Tests;

/// <summary>One place in the code that uses something of another file.</summary>
readonly record struct Arrow(string From, int Line, string To, string What);

/// <summary>Reads from the compiled game who uses whom. Names that are constants do not count: whoever writes one knows only a word. Nor do events: they are there for everybody to hear.</summary>
sealed class Arrows
{
    static readonly Guid typeDocuments = new("932E74BC-DBA9-4478-8D46-0F32A7BAB3D3");
    static readonly Dictionary<short, OperandType> operands = typeof(OpCodes).GetFields(BindingFlags.Public | BindingFlags.Static)
        .Select(field => (OpCode)field.GetValue(null)!).ToDictionary(code => code.Value, code => code.OperandType);

    readonly Module module;
    readonly MetadataReader code, files;
    readonly Dictionary<MethodDefinitionHandle, string> methods = [];
    readonly Dictionary<TypeDefinitionHandle, List<string>> types = [];

    public List<Arrow> All { get; } = [];

    public Arrows(Assembly assembly)
    {
        using var program = new PEReader(File.OpenRead(assembly.Location));
        using var symbols = MetadataReaderProvider.FromPortablePdbStream(File.OpenRead(Path.ChangeExtension(assembly.Location, ".pdb")));
        (module, code, files) = (assembly.ManifestModule, program.GetMetadataReader(), symbols.GetMetadataReader());
        foreach (var type in code.TypeDefinitions) FindHome(type);
        foreach (var method in code.MethodDefinitions)
            if (methods.ContainsKey(method)) Read(method, program.GetMethodBody(code.GetMethodDefinition(method).RelativeVirtualAddress).GetILBytes()!);
    }

    string FileOf(DocumentHandle document) => files.GetString(files.GetDocument(document).Name).Replace('\\', '/');

    void FindHome(TypeDefinitionHandle type)
    {
        foreach (var method in code.GetTypeDefinition(type).GetMethods())
        {
            var points = files.GetMethodDebugInformation(method).GetSequencePoints().Where(point => !point.IsHidden);
            if (points.Select(point => point.Document).FirstOrDefault() is { IsNil: false } document) Lies(type, methods[method] = FileOf(document));
        }
        // types without code of their own
        foreach (var handle in files.GetCustomDebugInformation(type))
            if (files.GetCustomDebugInformation(handle) is var info && files.GetGuid(info.Kind) == typeDocuments)
                Lies(type, FileOf(MetadataTokens.DocumentHandle(files.GetBlobReader(info.Value).ReadCompressedInteger())));
    }

    void Lies(TypeDefinitionHandle type, string file)
    {
        if (!types.TryGetValue(type, out var known)) types[type] = known = [];
        known.Add(file);
    }

    void Read(MethodDefinitionHandle method, byte[] steps)
    {
        var points = files.GetMethodDebugInformation(method).GetSequencePoints().Where(point => !point.IsHidden).ToArray();
        for (var at = 0; at < steps.Length;)
        {
            var start = at;
            var operand = operands[steps[at] == 0xFE ? (short)(0xFE00 | steps[++at]) : steps[at]];
            at++;
            if (operand is OperandType.InlineMethod or OperandType.InlineField or OperandType.InlineType or OperandType.InlineTok)
            {
                var place = points.LastOrDefault(point => point.Offset <= start, points[0]);
                Point(FileOf(place.Document), place.StartLine, MetadataTokens.EntityHandle(BitConverter.ToInt32(steps, at)));
            }
            at += operand switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(steps, at),
                _ => 4,
            };
        }
    }

    void Point(string from, int line, EntityHandle target)
    {
        switch (target.Kind)
        {
            case HandleKind.MethodDefinition:
                var method = (MethodDefinitionHandle)target;
                var called = code.GetMethodDefinition(method);
                Add(called.GetDeclaringType(), called.Name, methods.GetValueOrDefault(method));
                break;
            case HandleKind.FieldDefinition when module.ResolveField(MetadataTokens.GetToken(target))!.FieldType is { Name: "Event" or "Event`1" }:
                break;
            case HandleKind.FieldDefinition:
                var field = code.GetFieldDefinition((FieldDefinitionHandle)target);
                Add(field.GetDeclaringType(), field.Name);
                break;
            case HandleKind.TypeDefinition:
                Add((TypeDefinitionHandle)target);
                break;
            case HandleKind.MethodSpecification:
                var made = code.GetMethodSpecification((MethodSpecificationHandle)target);
                Point(from, line, made.Method);
                Within(made.Signature);
                break;
            case HandleKind.MemberReference:
                var member = code.GetMemberReference((MemberReferenceHandle)target);
                // who turns an event into its name hears that it happens, not what it carries
                if (!code.StringComparer.Equals(member.Name, "op_Implicit")) Point(from, line, member.Parent);
                break;
            case HandleKind.TypeSpecification:
                Within(code.GetTypeSpecification((TypeSpecificationHandle)target).Signature);
                break;
        }

        void Add(TypeDefinitionHandle type, StringHandle member = default, string? file = null)
        {
            // a class in several files is at home in each
            if (file == null && types.TryGetValue(type, out var known) && !known.Contains(from)) file = known[0];
            if (file == null || file == from || (file + from).Contains(".g.cs")) return;
            var name = code.GetString(code.GetTypeDefinition(type).Name);
            All.Add(new(from, line, file, member.IsNil ? name : $"{name}.{code.GetString(member)}"));
        }

        // of List<Card> and Get<Card>() the card counts
        void Within(BlobHandle signature)
        {
            foreach (var type in new Mentioned(code, signature).Types) Add(type);
        }
    }

    /// <summary>The types of this assembly that a signature mentions.</summary>
    sealed class Mentioned : ISignatureTypeProvider<int, int>
    {
        public readonly List<TypeDefinitionHandle> Types = [];

        public Mentioned(MetadataReader code, BlobHandle signature)
        {
            var (reader, decoder) = (code.GetBlobReader(signature), new SignatureDecoder<int, int>(this, code, 0));
            if (reader.Length > 0 && reader.ReadByte() == 0x0A) { reader.Reset(); decoder.DecodeMethodSpecificationSignature(ref reader); }
            else { reader.Reset(); decoder.DecodeType(ref reader); }
        }

        public int GetTypeFromDefinition(MetadataReader reader, TypeDefinitionHandle handle, byte kind) { Types.Add(handle); return 0; }
        public int GetTypeFromReference(MetadataReader reader, TypeReferenceHandle handle, byte kind) => 0;
        public int GetTypeFromSpecification(MetadataReader reader, int context, TypeSpecificationHandle handle, byte kind) => 0;
        public int GetPrimitiveType(PrimitiveTypeCode code) => 0;
        public int GetSZArrayType(int element) => 0;
        public int GetArrayType(int element, ArrayShape shape) => 0;
        public int GetByReferenceType(int element) => 0;
        public int GetPointerType(int element) => 0;
        public int GetPinnedType(int element) => 0;
        public int GetFunctionPointerType(MethodSignature<int> signature) => 0;
        public int GetGenericInstantiation(int type, ImmutableArray<int> arguments) => 0;
        public int GetGenericMethodParameter(int context, int index) => 0;
        public int GetGenericTypeParameter(int context, int index) => 0;
        public int GetModifiedType(int modifier, int type, bool required) => 0;
    }
}
