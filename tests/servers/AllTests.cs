namespace Tests;

internal sealed partial class AllTests : ICollectionFixture<PackedContent>;
