using Xunit;
using Xunit.Abstractions;
using Xunit.Sdk;

namespace Tests;

/// <summary>
/// Puts all tests of a project into one collection, whose tests run one after another: game state is static, and a process
/// has one window.
/// </summary>
public sealed class OneCollection : IXunitTestCollectionFactory
{
    private readonly TestCollection all;

    // The parameters are those that the test runner gives.
    public OneCollection(ITestAssembly assembly, IMessageSink _)
    {
        all = new TestCollection(assembly, Reflector.Wrap(typeof(AllTests)), "all");
        LoggedErrors.Listen();
    }

    public string DisplayName => "one after another";

    public ITestCollection Get(ITypeInfo testClass) => all;
}

/// <summary>What goes for every test.</summary>
[UnreadErrorsFail]
internal sealed class AllTests;
