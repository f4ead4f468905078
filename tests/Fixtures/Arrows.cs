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
    /// <summary>Where static fields get their values: a class may have some in each of its files.</summary>
    readonly Dictionary<int, string> fields = [];

    public List<Arrow> All { get; } = [];

    public Arrows(Assembly assembly)
    {
        using var program = new PEReader(File.OpenRead(assembly.Location));
        using var symbols = MetadataReaderProvider.FromPortablePdbStream(File.OpenRead(Path.ChangeExtension(assembly.Location, ".pdb")));
        (module, code, files) = (assembly.ManifestModule, program.GetMetadataReader(), symbols.GetMetadataReader());
        foreach (var type in code.TypeDefinitions) FindHome(type);
        var read = code.MethodDefinitions.Where(methods.ContainsKey).Select(method => (method, program.GetMethodBody(code.GetMethodDefinition(method).RelativeVirtualAddress).GetILBytes()!)).ToList();
        foreach (var (method, steps) in read.Where(one => code.GetString(code.GetMethodDefinition(one.method).Name) == ".cctor"))
            foreach (var (step, token, place) in Uses(method, steps)) if (step == OpCodes.Stsfld.Value) fields.TryAdd(token, FileOf(place.Document));
        foreach (var (method, steps) in read) Read(method, steps);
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
        var own = module.ResolveMethod(MetadataTokens.GetToken(method))!;
        var (ofType, ofMethod) = (own.DeclaringType!.GetGenericArguments(), own.IsGenericMethod ? own.GetGenericArguments() : []);
        foreach (var (_, token, place) in Uses(method, steps)) Point(FileOf(place.Document), place.StartLine, module.ResolveMember(token, ofType, ofMethod)!);
    }

    /// <summary>The steps of a method that name something, and where they stand.</summary>
    IEnumerable<(short Step, int Token, SequencePoint Place)> Uses(MethodDefinitionHandle method, byte[] steps)
    {
        var points = files.GetMethodDebugInformation(method).GetSequencePoints().Where(point => !point.IsHidden).ToArray();
        for (var at = 0; at < steps.Length;)
        {
            var start = at;
            var step = steps[at] == 0xFE ? (short)(0xFE00 | steps[++at]) : steps[at];
            var operand = operands[step];
            at++;
            if (operand is OperandType.InlineMethod or OperandType.InlineField or OperandType.InlineType or OperandType.InlineTok)
                yield return (step, BitConverter.ToInt32(steps, at), points.LastOrDefault(point => point.Offset <= start, points[0]));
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

    void Point(string from, int line, MemberInfo used)
    {
        switch (used)
        {
            case Type type:
                Mention(type);
                break;
            case FieldInfo { FieldType.Name: "Event" or "Event`1", DeclaringType.IsGenericType: false }:
            // who turns an event into its name hears that it happens, not what it carries
            case MethodBase { Name: "op_Implicit" } when used.Module != module:
                break;
            default:
                Mention(used.DeclaringType!, used);
                if (used is MethodInfo { IsGenericMethod: true } made) foreach (var type in made.GetGenericArguments()) Mention(type);
                break;
        }

        // of List<Card>, Card[] and Get<Card>() the card counts
        void Mention(Type type, MemberInfo? member = null)
        {
            if (type.HasElementType) Mention(type.GetElementType()!);
            else if (!type.IsGenericParameter)
            {
                if (type.Module == module) Add(type, type.IsGenericType ? null : member);
                foreach (var part in type.GenericTypeArguments) Mention(part);
            }
        }

        void Add(Type type, MemberInfo? member)
        {
            var file = member is MethodBase ? methods.GetValueOrDefault((MethodDefinitionHandle)MetadataTokens.EntityHandle(member.MetadataToken))
                : member is FieldInfo { IsStatic: true } ? fields.GetValueOrDefault(member.MetadataToken) : null;
            // a class in several files is at home in each
            if (file == null && types.TryGetValue((TypeDefinitionHandle)MetadataTokens.EntityHandle(type.MetadataToken), out var known) && !known.Contains(from)) file = known[0];
            if (file == null || file == from || (file + from).Contains(".g.cs")) return;
            All.Add(new(from, line, file, member == null ? type.Name : $"{type.Name}.{member.Name}"));
        }
    }
}
