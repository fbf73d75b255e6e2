/*
 * Turns a level into one byte array and back. Saving writes the settings, layout and rules into a
 * body first, which fills the shared tables of texts, assets and object copies, and then puts
 * version and tables in front of that body. Loading takes the same stream in file order: version,
 * tables with their assets, settings, layout, rules, and a last check of the whole level. The
 * format has no field names or lengths to skip by, so a read and a write must agree step for step.
 * The ids of loaded assets stay with the level until they are unloaded, by the caller or after a
 * failed load.
 */
namespace Lumavale.Match3;

// Reads and writes a level as a file of its own, outside the packaged content. Each pair of methods reads and writes one part of the file.
public sealed partial class Match3Level
{
    /// <summary>
    /// Compared for equality, so a file with a lower number is refused just like one with a higher
    /// number. Any change to the order or width of what is written needs a new number, or files
    /// with the old layout would be misread.
    /// </summary>
    public const int BinaryLevelVersion = 5;

    /// <summary>Most slots for cells that a level file may ask for: far more than any level needs, and few enough for a board to be made at once.</summary>
    const int MostCellSlots = 1 << 18;

    /// <summary>
    /// Holds one id for each successful load, so that every load is matched by one unload, even
    /// when an id occurs twice.
    /// </summary>
    readonly List<string> binaryLoadedCatalogAssets = [];

    /// <summary>
    /// Reads a level file into this level and loads the assets that it names. The file is not trusted: whatever is wrong with it throws, and then nothing stays
    /// loaded.
    /// </summary>
    public async Task LoadBinaryLevel(byte[] bytes)
    {
        // The catch undoes the asset loads only. Properties that were set before the failure keep
        // the values from the file.
        try
        {
            var stream = new MemoryStream(bytes, writable: false);
            var data = new BinarySerializeData();
            int version = MemoryStreamHelper.ReadInt32(stream);
            if (version != BinaryLevelVersion) throw new InvalidDataException($"Invalid map version {version} expected {BinaryLevelVersion}");
            // Has to finish before the parts below are read, because they refer to texts, assets
            // and copies by their index in these tables.
            await data.ReadTables(stream, LoadAssets);
            ReadSettings(stream);
            ReadLayout(stream, data);
            ReadRules(stream, data);
            Check();
        }
        catch
        {
            UnloadBinaryLoadedCatalogAssets();
            throw;
        }
    }

    /// <summary>
    /// Builds the file back to front: the body comes first in time because writing it collects the
    /// table entries, yet last in the file because a reader needs the tables before it. A factory
    /// used by 40 tiles is thus stored once as an id, and each tile holds just its one-byte index.
    /// </summary>
    public byte[] SaveBinaryLevel()
    {
        var body = new MemoryStream();
        var file = new MemoryStream();
        var data = new BinarySerializeData();
        WriteSettings(body);
        WriteLayout(body, data);
        WriteRules(body, data);

        MemoryStreamHelper.WriteInt32(file, BinaryLevelVersion);
        data.WriteTables(file);
        body.WriteTo(file);
        return file.ToArray();
    }

    /// <summary>Unloads the assets that a level file has loaded.</summary>
    public void UnloadBinaryLoadedCatalogAssets()
    {
        // The loader can be taken for granted here, since an id gets into the list only after a
        // loader has returned its asset.
        foreach (string id in binaryLoadedCatalogAssets) CoreMatch3Settings.Instance.Match3AssetLoader!.UnloadAsset(id);
        // Makes a second call do nothing instead of unloading the same assets again.
        binaryLoadedCatalogAssets.Clear();
    }

    /// <summary>
    /// Starts all loads together and returns the assets in the order of the ids, whichever finishes
    /// first; the file's indexes depend on that order. WhenAll also waits for the remaining loads
    /// when one fails, so the list of ids is complete by the time the caller's catch unloads them.
    /// </summary>
    async Task<BaseLoadableMatch3Asset[]> LoadAssets(string[] ids)
    {
        return await Task.WhenAll(Array.ConvertAll(ids, Load));

        async Task<BaseLoadableMatch3Asset> Load(string id)
        {
            // Having no registered settings or no loader ends in the same exception as an asset
            // that comes back null.
            var asset = CoreMatch3Settings.Registered?.Match3AssetLoader is { } loader ? await loader.LoadAsset<BaseLoadableMatch3Asset>(id) : null;
            if (asset == null) throw new InvalidDataException("Asset is null with ID: " + id);
            // Recorded only after the null check, so an id that failed to load is never unloaded.
            binaryLoadedCatalogAssets.Add(id);
            return asset;
        }
    }

    void ReadSettings(Stream stream)
    {
        Name = MemoryStreamHelper.ReadString(stream);
        TurnCount = MemoryStreamHelper.ReadUShort(stream);
        LevelVersion = MemoryStreamHelper.ReadInt32(stream);
        ExpectedAttempts = MemoryStreamHelper.ReadInt32(stream);
        Difficulty = MemoryStreamHelper.ReadEnum<Match3LevelDifficulty>(stream);
        EndlessModeLevelChainDifficulty = MemoryStreamHelper.ReadEnum<EndlessModeLevelChainDifficulties>(stream);
        InfiniteTurns = MemoryStreamHelper.ReadBool(stream);
        PreventLosingAllLives = MemoryStreamHelper.ReadBool(stream);
        UseAvailableColourAsInitialSpawn = MemoryStreamHelper.ReadBool(stream);
        PrioritiseGoals = MemoryStreamHelper.ReadBool(stream);
        FixedSeed = MemoryStreamHelper.ReadInt32(stream);
        CustomSpawnsPerAutoMatch = MemoryStreamHelper.ReadInt32(stream);
        AvailableColourTiles = ReadColours();
        InitialSpawnColourTiles = ReadColours();

        AvailableColour[] ReadColours() => MemoryStreamHelper.ReadArray(stream, MemoryStreamHelper.ReadByteSafe(stream), () =>
        {
            // Read into a variable of its own because the file has the amount before the colour,
            // while the constructor takes the colour first. Reading both inside the call would
            // swap them, as arguments are evaluated from left to right.
            float amount = MemoryStreamHelper.ReadFloat(stream);
            return new AvailableColour(MemoryStreamHelper.ReadEnum<TileColour>(stream), amount);
        });
    }

    void WriteSettings(Stream stream)
    {
        MemoryStreamHelper.WriteString(stream, Name);
        MemoryStreamHelper.WriteUShortSafe(stream, TurnCount);
        MemoryStreamHelper.WriteInt32(stream, LevelVersion);
        MemoryStreamHelper.WriteInt32(stream, ExpectedAttempts);
        MemoryStreamHelper.WriteByteSafe(stream, (int)Difficulty);
        MemoryStreamHelper.WriteByteSafe(stream, (int)EndlessModeLevelChainDifficulty);
        MemoryStreamHelper.WriteBool(stream, InfiniteTurns);
        MemoryStreamHelper.WriteBool(stream, PreventLosingAllLives);
        MemoryStreamHelper.WriteBool(stream, UseAvailableColourAsInitialSpawn);
        MemoryStreamHelper.WriteBool(stream, PrioritiseGoals);
        MemoryStreamHelper.WriteInt32(stream, FixedSeed);
        MemoryStreamHelper.WriteInt32(stream, CustomSpawnsPerAutoMatch);
        WriteColours(AvailableColourTiles);
        WriteColours(InitialSpawnColourTiles);

        void WriteColours(AvailableColour[] colours)
        {
            // The count takes one byte, which limits each colour list to 255 entries.
            MemoryStreamHelper.WriteByteSafe(stream, colours.Length);
            foreach (var colour in colours)
            {
                MemoryStreamHelper.WriteFloat(stream, colour.AmountAvailable);
                MemoryStreamHelper.WriteByteSafe(stream, (int)colour.Colour);
            }
        }
    }

    void ReadLayout(Stream stream, BinarySerializeData data)
    {
        Walls = MemoryStreamHelper.ReadArray(stream, MemoryStreamHelper.ReadByteSafe(stream), () =>
        {
            ushort x = MemoryStreamHelper.ReadUShort(stream);
            ushort y = MemoryStreamHelper.ReadUShort(stream);
            // Wall coordinates take two bytes each, unlike the single bytes of tiles and cells, so
            // the range has to be checked here: 255 passes, 256 throws.
            if (x > byte.MaxValue || y > byte.MaxValue) throw new InvalidDataException($"A wall at ({x}, {y}) stands on no board");
            return new LevelWall((x, y), MemoryStreamHelper.ReadBool(stream));
        });
        PreventShufflePositions = MemoryStreamHelper.ReadArray(
            stream, MemoryStreamHelper.ReadByteSafe(stream), () => MemoryStreamHelper.ReadPosition(stream));
        Tiles = MemoryStreamHelper.ReadArray(stream, MemoryStreamHelper.ReadUShort(stream), () =>
        {
            byte x = MemoryStreamHelper.ReadByteSafe(stream);
            byte y = MemoryStreamHelper.ReadByteSafe(stream);
            // The tuple is read from left to right in file order: optional parameters, factory,
            // optional preset. The constructor takes the factory before the parameters, which is
            // why the values are named first.
            var (parameters, factory, preset) = ReadEntry<TileFactory>();
            return new LevelTile((x, y), factory, parameters, preset);
        });
        Cells = MemoryStreamHelper.ReadArray(stream, MemoryStreamHelper.ReadUShort(stream), () =>
        {
            byte x = MemoryStreamHelper.ReadByteSafe(stream);
            byte y = MemoryStreamHelper.ReadByteSafe(stream);
            byte layer = MemoryStreamHelper.ReadByteSafe(stream);
            var (parameters, factory, preset) = ReadEntry<CellFactory>();
            return new LevelCell(new(x, y, layer), factory, parameters, preset);
        });

        (string? Parameters, T Factory, Match3ObstaclePreset? Preset) ReadEntry<T>() where T : BaseFactory => (
            MemoryStreamHelper.ReadBool(stream) ? data.ReadStringCache(stream) : null,
            data.ReadAssetReference<T>(stream),
            data.ReadAssetNullableCopy<Match3ObstaclePreset>(stream));
    }

    void WriteLayout(Stream stream, BinarySerializeData data)
    {
        MemoryStreamHelper.WriteByteSafe(stream, Walls.Length);
        foreach (var wall in Walls)
        {
            MemoryStreamHelper.WriteUShortSafe(stream, wall.Position.X);
            MemoryStreamHelper.WriteUShortSafe(stream, wall.Position.Y);
            MemoryStreamHelper.WriteBool(stream, wall.Horizontal);
        }
        MemoryStreamHelper.WriteByteSafe(stream, PreventShufflePositions.Length);
        foreach (var position in PreventShufflePositions) MemoryStreamHelper.WritePosition(stream, position);
        MemoryStreamHelper.WriteUShortSafe(stream, Tiles.Length);
        foreach (var tile in Tiles)
        {
            MemoryStreamHelper.WriteByteSafe(stream, tile.Position.X);
            MemoryStreamHelper.WriteByteSafe(stream, tile.Position.Y);
            WriteEntry(tile);
        }
        MemoryStreamHelper.WriteUShortSafe(stream, Cells.Length);
        foreach (var cell in Cells)
        {
            MemoryStreamHelper.WriteByteSafe(stream, cell.Position.X);
            MemoryStreamHelper.WriteByteSafe(stream, cell.Position.Y);
            MemoryStreamHelper.WriteByteSafe(stream, cell.Position.Layer);
            WriteEntry(cell);
        }

        void WriteEntry(ILevelTileCell entry)
        {
            // The flag keeps an entry without parameters apart from one whose parameters are an
            // empty text.
            MemoryStreamHelper.WriteBool(stream, entry.ParameterString != null);
            if (entry.ParameterString != null) data.WriteStringCache(stream, entry.ParameterString);
            data.WriteReference(stream, entry.Factory!);
            data.WriteNullableObjectCopy(stream, entry.PresetObject);
        }
    }

    void ReadRules(Stream stream, BinarySerializeData data)
    {
        // Each entry follows a flag, so empty places in the array survive. Goals of a, null, b are
        // stored as the count 3, then true, a, false, true, b.
        Goals = ReadEntries(() => Goal.GenerateFromBinary(stream, data));
        Spawners = ReadEntries(() => Spawner.GenerateFromBinary(stream, data));
        Sections = ReadEntries(() => new LevelSection((MemoryStreamHelper.ReadByteSafe(stream), MemoryStreamHelper.ReadByteSafe(stream)))
        {
            ProgressionConditions = MemoryStreamHelper.ReadArray(
                stream, MemoryStreamHelper.ReadUShort(stream), () => SectionProgressionCondition.GenerateFromBinary(stream, data)),
        });

        T?[] ReadEntries<T>(Func<T> readEntry) where T : class => MemoryStreamHelper.ReadArray(
            stream, MemoryStreamHelper.ReadUShort(stream), () => MemoryStreamHelper.ReadBool(stream) ? readEntry() : null);
    }

    void WriteRules(Stream stream, BinarySerializeData data)
    {
        WriteEntries(Goals, goal => goal.SerializeBinary(stream, data));
        WriteEntries(Spawners, spawner => spawner.SerializeBinary(stream, data));
        WriteEntries(Sections, section =>
        {
            MemoryStreamHelper.WriteByteSafe(stream, section.Position.X);
            MemoryStreamHelper.WriteByteSafe(stream, section.Position.Y);
            // Conditions have no flag of their own, unlike the entries around them, so nulls are
            // dropped before counting. Three conditions of which one is null are stored as 2, and
            // the reader gets an array of two.
            var conditions = section.ProgressionConditions.OfType<SectionProgressionCondition>().ToArray();
            MemoryStreamHelper.WriteUShortSafe(stream, conditions.Length);
            foreach (var condition in conditions) condition.SerializeBinary(stream, data);
        });

        void WriteEntries<T>(T?[] entries, Action<T> writeEntry) where T : class
        {
            MemoryStreamHelper.WriteUShortSafe(stream, entries.Length);
            foreach (var entry in entries)
            {
                MemoryStreamHelper.WriteBool(stream, entry != null);
                if (entry != null) writeEntry(entry);
            }
        }
    }

    // A file that can be read may still hold a level of which no board can be made.
    void Check()
    {
        // Written as a negated range so that NaN is refused too, since it fails both comparisons.
        // Zero passes; negative and infinite weights don't.
        if (AvailableColourTiles.Concat(InitialSpawnColourTiles).Any(colour => colour.AmountAvailable is not (>= 0 and < float.PositiveInfinity)))
            throw new InvalidDataException("A colour's weight is no share");
        if (Cells.Length == 0 && Tiles.Length + Walls.Length > 0) throw new InvalidDataException("The level has no ground");
        // The bounds are not part of the file, so they must be worked out before their size is
        // used below.
        RecalculateBounds();
        var size = Bounds.Size;
        // The cast makes the whole product 64 bits wide. The limit is 262,144 slots: 256 x 256 x 4
        // just passes, 256 x 256 x 5 makes 327,680 and throws.
        if ((long)size.X * size.Y * size.Layer > MostCellSlots) throw new InvalidDataException($"A board of {size.X} x {size.Y} x {size.Layer} is too large");
        foreach (var spawner in Spawners)
        {
            // Null spawners are legal in the file; they match none of the patterns here and are
            // skipped by the last test as well.
            if (spawner is RandomColour_Spawner && AvailableColourTiles.Length == 0) throw new InvalidDataException("The level has no colours to spawn");
            if (spawner is { HasArchetype: true, SpawnerArchetype: RandomColour_SpawnerArchetype kind })
            {
                foreach (var (colour, amount) in AvailableColourTiles)
                {
                    // Only colours that can really be drawn need a factory: one with weight 0.5
                    // and no factory of its colour throws, one with weight 0 is let through.
                    if (amount > 0 && !kind.TileFactories.Any(factory => factory.Colour == colour))
                        throw new InvalidDataException($"No piece of the colour {colour} can come in");
                }
            }
            // The archetype is looked at only when there is one, and the spawner's class must then
            // be the one its archetype names, or derive from it.
            if (spawner != null && (!spawner.HasArchetype || !spawner.SpawnerArchetype.GetSpawnerType().IsInstanceOfType(spawner)))
                throw new InvalidDataException(SpawnerValidationGetLongErrorString());
        }
        // Comes last, when bounds, board size and spawners have passed. Whatever it throws also
        // reaches the catch in LoadBinaryLevel, which unloads the assets.
        TryOutPieces();
    }
}
