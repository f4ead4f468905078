using Xunit.Abstractions;
using Xunit.Sdk;

[assembly: TestCollectionOrderer("Lanternhold.Tests.Shares", "Lanternhold.Tests")]
[assembly: TestCaseOrderer("Lanternhold.Tests.Shares", "Lanternhold.Tests")]

namespace Lanternhold.Tests;

/// <summary>
/// Lets several processes pass the tests together (tests/together.sh): whoever comes to a class first leaves a file with its name in the folder that they
/// share, and passes it; the others go on to the next. A process by itself passes all.
/// </summary>
public sealed class Shares(IMessageSink log) : ITestCollectionOrderer, ITestCaseOrderer
{
    static readonly string? folder = Environment.GetEnvironmentVariable("LANTERNHOLD_SHARES");

    /// <summary>They take longest by far. Whoever began one of them last would keep all others waiting.</summary>
    static readonly Type[] first = [typeof(RestlessTests), typeof(OldSaveTests), typeof(BooksTests), typeof(WindowTests)];

    public IEnumerable<ITestCollection> OrderTestCollections(IEnumerable<ITestCollection> classes) =>
        classes.OrderByDescending(one => first.Any(type => one.DisplayName.EndsWith($" {type.FullName}")));

    public IEnumerable<T> OrderTestCases<T>(IEnumerable<T> tests) where T : ITestCase =>
        folder == null || Take(tests.First().TestMethod.TestClass.Class.Name) ? new DefaultTestCaseOrderer(log).OrderTestCases(tests) : [];

    static bool Take(string name)
    {
        var file = Path.Combine(folder!, name);
        try { using (new FileStream(file, FileMode.CreateNew)) return true; }
        catch (IOException) when (File.Exists(file)) { return false; }
    }
}
