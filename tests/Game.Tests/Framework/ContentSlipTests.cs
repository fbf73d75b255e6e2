/*
 * Writes a folder of small content files, nearly all with deliberate mistakes, starts the game
 * with it and checks two things: that each mistake is reported with its file and line, and that
 * the rest of the content still works. The table of slips drives the writing and the main check of
 * the errors. The test then works in a fixed order: write, mount, start, load what is left, take
 * the errors, and look at the objects that were loaded. Several files hold more than one mistake,
 * and those beyond the one in the table have assertions of their own.
 */
using Lumavale.Backend;
using Lumavale.Events;
using Lumavale.LevelFlow;
using Lumavale.Match3;
using Lumavale.Match3.View;
using Lumavale.Screens.Hub;
using Lumavale.Tests;

namespace Lumavale.Framework;

/// <summary>Who writes content makes slips. Each is told with its place, and only what it stands in is missing.</summary>
public class ContentSlipTests : PlayerGameTest
{
    static readonly (string File, string Text, string Told)[] slips =
    [
        ("picnic/panels/Unclosed.xml", "<Rect>\n  <UIPanel>\n</Rect>", "Unclosed.xml(2): <UIPanel> has no end"),
        ("picnic/panels/Based.xml", """<Use Template="ui/popupp"/>""", "Based.xml(1): Template: ui/popupp"),
        ("picnic/panels/Empty.xml", "", "Empty.xml(0): "),
        ("picnic/audio.xml", "<AudioEvents>", "audio.xml(1): "),
        ("picnic/services.xml", """<ServiceSettings ServiceTypes="PicnicService"/>""", "picnic/services.xml(1): ServiceTypes: There is no class \"PicnicService\""),
        ("tea/services.xml", """<ServiceSettings ServiceTemplates="level/mascot/service"/>""", "tea/services.xml(1): ServiceTypes: It lacks \"MascotService\""),
        ("jam/services.xml", """<ServiceSettings ServiceTypes="AdManager"/>""", "jam/services.xml(1): ServiceTypes: \"AdManager\" is no service"),
        ("match3/services/feedback - Copy.xml", """<ServiceSettings ServiceTypes="BoardFeedback" ServiceTemplates="match3/feedback"/>""", "feedback - Copy.xml(1): ServiceTypes: \"BoardFeedback\" is in match3/services/feedback already"),
        ("picnic/texts.txt", "Picnic_Title\n  xx  Picnic\n", "texts.txt(2): \"xx\" is no language"),
        ("events/picnic/event.xml", "<RaceEventScriptable>", "event.xml(1): "),
        ("events/feast/event.xml", """<VersusEventScriptable><RemoteEventThemes><Item MainPanelID="PicnicMian"/></RemoteEventThemes></VersusEventScriptable>""", "feast/event.xml(1): MainPanelID: There is no panel \"PicnicMian\""),
        ("backend/title/json.xml", """<TitleContent><Data><Item Key="picnic">{ "cakes": </Item></Data></TitleContent>""", "json.xml(1): Data: picnic: "),
        ("backend/title/packs.xml", """
            <TitleContent>
              <Sets><Item Key="endless">endless, booster_hammer</Item></Sets>
              <Catalogue>
                <Item Id="picnic_amount" Class="store_bundle" Contents="2x CN"/>
                <Item Id="picnic_unknown" Class="store_bundle" Contents="basket"/>
                <Item Id="picnic_endless" Class="store_bundle" Contents="endless"/>
                <Item Id="picnic_free" Class="booster_pack" Contents="3 booster_hammer"/>
                <Item Id="picnic_empty" Class="store_bundle" Cents="199"/>
                <Item Id="picnic_short" Class="infinite_lives" Group="picnic"/>
              </Catalogue>
            </TitleContent>
            """, "packs.xml(5): Catalogue: picnic_unknown: Contents: basket is unknown"),
        ("backend/title/prices.xml", """<TitleContent><Catalogue><Item Id="picnic_price" Class="store_bundle" Cents="3,99" Contents="5 CN"/></Catalogue></TitleContent>""", "prices.xml(1): Catalogue: picnic_price: Cents: "),
        ("backend/title/more.xml", """<TitleContent><Catalogue><Item Id="booster_hammer" Class="booster"/></Catalogue></TitleContent>""", "more.xml(1): Catalogue: booster_hammer: There is another one"),
        ("backend/title/cakes.xml", """<TitleContent><Catalogue><Item Id="cake" Class="boster"/></Catalogue></TitleContent>""", "cakes.xml(1): Class: There is no \"boster\", but \"booster\""),
        ("backend/title/twice.xml", """<TitleContent><Catalogue><Item Id="bun" Class="booster" CustomData='{ "BoosterType": "Bun", "BoosterType": "Bun" }'/></Catalogue></TitleContent>""", "twice.xml(1): Catalogue: bun: CustomData: "),
        ("picnic/story.xml", """
            <NarrativeTask>
              <Line Who="people/tilda" Looks="planning" Says="Play"/>
              <Line Who="people/tilda" Looks="plannig" Says="Play"/>
            </NarrativeTask>
            """, "story.xml(3): Looks: \"plannig\" is none of "),
        ("more/texts.txt", "Picnic_Cakes\n  en  [0] cakes\n  de  [O] Kuchen\n", "texts.txt(1): Picnic_Cakes: Its languages don't have the same substitutions"),
        ("tea/texts.txt", "Picnic_Tea\n  en\n", "tea/texts.txt(2): There is no text behind \"en\""),
        ("jam/texts.txt", "Picnic_Jam\n  en  Jam\n\n  en  Honey\n", "jam/texts.txt(4): There is \"en\" already"),
        ("picnic/look.xml", """<ViewLibraryPage><ArchetypePairs><Item GameplayArchetype="kinds/cake/kind" ViewArchetype="kinds/cake/shape"/></ArchetypePairs></ViewLibraryPage>""", "look.xml(1): ViewArchetype: kinds/cake/shape"),
        ("picnic/tent.xml", """<Object><Use Template="picnic/panels/Unclosed"/></Object>""", "Unclosed.xml(2): <UIPanel> has no end"),
        ("levels/picnic.xml", """
            <Match3Level TurnCount="20" AvailableColourTiles="Red, Green, Blue">
              <Goals><CollectColourTiles_Goal Targets="Red -5"/></Goals>
              <Board>. . .</Board>
            </Match3Level>
            """, "picnic.xml(2): Targets: \"Red -5\" is no name with a number"),
        ("events/gifts/event.xml", """
            <EndlessOfferScriptable EventID="gifts">
              <Configs><Item ConfigID="basket"/></Configs>
              <EventSchedules>
                <Item ScheduleName="Weekly" ConfigID="baskte" Start="2024-08-09" End="2024-08-10"/>
              </EventSchedules>
            </EndlessOfferScriptable>
            """, "event.xml(4): EventSchedules: Weekly: ConfigID: There is no \"baskte\""),
        ("events/regatta/event.xml", """<RaceEventScriptable EventID="regatta"><EventSchedules><Item Start="7.8.2024" End="9.8.2024"/></EventSchedules></RaceEventScriptable>""", "regatta/event.xml(1): Start: \"7.8.2024\" is no date"),
        ("events/raffle/event.xml", $$"""
            <LotteryEventScriptable EventID="race" Order="9">
              <EventSchedules><Item Start="2024-08-07" End="2024-08-06"/></EventSchedules>
              <WordData><Item Word="CAKE" Weight="10"/><Item Word="Cakes" Weight="10"/></WordData>
              <WordMatchRewardData><Rewards>{{string.Concat(Enumerable.Repeat("""<Item ItemID="CN" Amount="5"/>""", 9))}}</Rewards></WordMatchRewardData>
            </LotteryEventScriptable>
            """, "event.xml(3): WordData: Word: \"Cakes\" is no word"),
        ("events/fete/event.xml", """
            <RaceEventScriptable EventID="fete">
              <RemoteEventThemes><Item EventButtonReference="events/fete/buton"/></RemoteEventThemes>
              <Segments><Item Goals="10"/></Segments>
            </RaceEventScriptable>
            """, "fete/event.xml(2): EventButtonReference: There is no \"events/fete/buton\""),
        ("events/soiree/event.xml", """
            <PartyQuestScriptable EventID="soiree">
              <StageConfigurations><Item Stage="0"/>
                <Item Stage="1" MinRemaining="60" MaxRemaining="50"/></StageConfigurations>
            </PartyQuestScriptable>
            """, "event.xml(3): StageConfigurations: MinRemaining: \"60\" is more than MaxRemaining"),
        ("venues/picnic/venue.xml", """<Object><EnvironmentScene Wedding="3"/></Object>""", "venue.xml(3): Wedding: 3 is that of picnic, too"),
        ("events/dash/event.xml", """
            <DailyRushEventScriptable EventID="dash">
              <Sets><Item><SetItems>
                <Item Goal="events/rush/goals/win" RequiredCount="1"/>
                <Item Goal="events/rush/goals/collect" MetaData="RedGme" RequiredCount="25"/>
              </SetItems></Item></Sets>
            </DailyRushEventScriptable>
            """, "event.xml(4): Sets: 1: SetItems: 2: MetaData: \"RedGme\" is none of "),
        ("events/stroll/event.xml", """
            <DailyRushEventScriptable>
              <Sets><Item><SetItems>
                <Item Goal="events/rush/goals/dance" RequiredCount="1"/>
                <Item Type="Bonus"><Rewards><Item ItemID="CN" Amount="5"/></Rewards></Item>
                <Item Goal="events/rush/goals/win" RequiredCount="1"/>
                <Item RequiredCount="1"/>
              </SetItems></Item></Sets>
            </DailyRushEventScriptable>
            """, "stroll/event.xml(3): Goal: events/rush/goals/dance"),
        ("picnic/prize.xml", """<Rect><RewardRow Template="rewards/flyuot"/></Rect>""", "prize.xml(1): Template: rewards/flyuot"),
        ("picnic/legend.xml", """
            <LevelLegend>
              <Codes>
                <Item Key="r" Value="kinds/colours/red"/>
                <Item Key="b" Value="kinds/colours/blue/>
              </Codes>
            </LevelLegend>
            """, "legend.xml(4): Value: A quote is missing"),
        ("picnic/recovery.xml", """<Object><Match3InvalidStateRecoveryService RecoveryBombTileFactories="kinds/power-ups/bmob"/></Object>""", "recovery.xml(1): RecoveryBombTileFactories: There is no \"kinds/power-ups/bmob\", but \"kinds/power-ups/bomb\""),
        ("picnic/settings.xml", """<Match3Settings><BoosterUnlockSettings><Item BoosterId="Hamer" UnlockLevel="7"/></BoosterUnlockSettings></Match3Settings>""", "settings.xml(1): BoosterId: There is no \"Hamer\", but \"Hammer\""),
        ("picnic/mark.xml", """<Rect><UI_EventButtonLoader EventID="picnc"/></Rect>""", "mark.xml(1): EventID: There is no event \"picnc\", but "),
        ("picnic/stall.xml", """<Object Needed="StoreService"/>""", "stall.xml(1): StoreService is missing"),
        ("picnic/veil.xml", """<Rect><PNL_SceneTransitionEffect CanvasGroup="" TransitionStyleContainers=""/></Rect>""", "veil.xml(1): CanvasGroup: It must be filled"),
        ("picnic/shelf.xml", """<Rect><UIGroupSwapper><SwapGroups><Item GroupIdentifier="Place/Shop"/></SwapGroups></UIGroupSwapper></Rect>""", "shelf.xml(1): GroupIdentifier: \"Place/Shop\" is none of "),
        ("effects/board/picnic.xml", """<Object><PFXTemplates Type="Bomb"/></Object>""", "picnic.xml(1): Type: \"Bomb\" is that of "),
        ("picnic/looks.xml", """<ViewLibrary HammerTemplate="picnic/hamer"/>""", "looks.xml(1): HammerTemplate: picnic/hamer"),
        ("picnic/party.xml", """<Object><Use Template="effects/ribbons"><In Path="Spray"/></Use></Object>""", "party.xml(1): effects/ribbons: "),
        ("picnic/crumbs.xml", """<Object><ParticleSystem Lifetime="-1 to 2"/></Object>""", "crumbs.xml(1): Lifetime: -1 is less than 0"),
        ("picnic/feel.xml", """<AnimationSettings SwapTime="-1"/>""", "feel.xml(1): SwapTime: -1 is less than 0"),
        ("kinds/picnic/wall.xml", """<ElectricWall_TileFactory TileArchetype="kinds/electric-wall/kind"><Parameters><Item PossibleValues="Ture"/></Parameters></ElectricWall_TileFactory>""", "picnic/wall.xml(1): Parameters: 1: PossibleValues: "),
        ("remote-config/picnic.xml", """<RemoteValues><Values><Item Key="short_goals_enabled">yes</Item></Values></RemoteValues>""", "picnic.xml(1): short_goals_enabled: \"yes\" is neither "),
        ("picnic/audio/hits.xml", """<AudioEvents><AudioEventItem TypeName="HoneyDestroyedEvent" MiddlewareEvent="sound/obstacles/honey" Parameters="Damage is Brake"/></AudioEvents>""", "hits.xml(1): HoneyDestroyedEvent: Parameters: Damage of sound/obstacles/honey is never \"Brake\""),
        ("picnic/gardens.xml", """<LevelGardens><From><Item Key="3" Value="backgrounds/gardn"/></From></LevelGardens>""", "gardens.xml(1): From: 3: There is no picture \"backgrounds/gardn\""),
        ("picnic/crunch.xml", """<SoundEffect Loudness="31"/>""", "crunch.xml(1): Loudness: 31 is too loud"),
        ("picnic/pack.xml", """<Use Template="store/bundle"><StoreBundle ProductId="qv_bundel_1"/></Use>""", "pack.xml(1): ProductId: There is no \"qv_bundel_1\", but \"qv_bundle_1\""),
        ("picnic/lunch.xml", """<Use Template="ui/popup"><In Path="Close" Active="flase"/><Animator><State Name="Opens" When="Enabeld"/></Animator></Use>""", "lunch.xml(1): When: There is no \"Enabeld\", but \"Enabled\""),
        ("picnic/questions.xml", """<Use Template="account/panels/Help"><In Path="Purchase"><UIButton OnClick="#Popup.UI_StartTicket(Purchse)"/></In></Use>""", "questions.xml(1): OnClick: There is no \"Purchse\", but \"Purchase\""),
        ("picnic/gifts.xml", """
            <EndlessOfferScriptable>
              <Configs>
                <Item ConfigID="picnic">
                  <OfferItems>
                    <Item ProductIAP="picnic_basket"/>
                    <Item><CustomRewards><Rewards><Item ItemID="CM" Amount="5"/><Item ItemID="" Amount="5"/><Item ItemID="CN" Amount="-5"/><Item ItemID="infinite_lives_30_min" Amount="1"/></Rewards></CustomRewards></Item>
                  </OfferItems>
                </Item>
              </Configs>
            </EndlessOfferScriptable>
            """, "gifts.xml(6): ItemID: The catalogue has no \"CM\""),
        ("picnic/gala.xml", """
            <PartyQuestScriptable>
              <StageConfigurations>
                <Item Stage="0" MaxRemaining="9"/>
                <Item Stage="0" MaxRemaining="8"/>
                <Item Stage="2" MaxRemaining="7"/>
                <Item Stage="4" MaxRemaining="5"/>
              </StageConfigurations>
            </PartyQuestScriptable>
            """, "gala.xml(4): StageConfigurations: 2: Stage: It has no place of its own"),
        ("picnic/climb.xml", """
            <CascadeEventScriptable>
              <EventSchedules><Item Start="2024-08-05" RepeatType="Weeks" CascadeTarget="HomingTile"/></EventSchedules>
              <EventTypeData>
                <Item GainPtsObject="events/cascade/points-diamond" EventIcon="pieces/piece-blue" CurrencyName="Play" EventName="Play"><Rewards>
                  <Item RequiredPoints="20"><Rewards><Item ItemID="CN" Amount="5"/></Rewards></Item>
                  <Item RequiredPoints="3O"/>
                  <Item RequiredPoints="40"><Rewards><Item ItemID="CN" Amount="9"/></Rewards></Item>
                </Rewards></Item>
              </EventTypeData>
            </CascadeEventScriptable>
            """, "climb.xml(6): EventTypeData: 1: Rewards: 2: There is nothing to win"),
        ("picnic/joust.xml", """
            <VersusEventScriptable>
              <AiBehaviour>
                <AiSegments><Item><AttemptChanges><Item AttemptNumber="1" PointAmount="3" MinutesTaken="5" Weight="1"/></AttemptChanges></Item></AiSegments>
                <DifficultyChances><Item Difficulty="hard" PointsMultiplier="2" Weight="1"/></DifficultyChances>
              </AiBehaviour>
              <Reward><Rewards><Item ItemID="CN" Amount="5"/></Rewards></Reward>
            </VersusEventScriptable>
            """, "joust.xml(3): AttemptChanges: There must be attempts 1 and 2"),
        ("picnic/relay.xml", """
            <RaceEventScriptable>
              <AiBehaviour>
                <Segments><Item>
                  <PerHourGainRangesHigh><Item/></PerHourGainRangesHigh><PerHourGainRangesMedium><Item/></PerHourGainRangesMedium><PerHourGainRangesLow><Item/></PerHourGainRangesLow>
                </Item></Segments>
                <ActiveProbabilitiesHard><Item Weight="1"/></ActiveProbabilitiesHard>
              </AiBehaviour>
              <FirstPlaceReward><Rewards><Item ItemID="CN" Amount="9"/></Rewards></FirstPlaceReward>
              <SecondPlaceReward><Rewards><Item ItemID="CN" Amount="S"/></Rewards></SecondPlaceReward>
              <ThirdPlaceReward><Rewards><Item ItemID="CN" Amount="3"/></Rewards></ThirdPlaceReward>
            </RaceEventScriptable>
            """, "relay.xml(9): SecondPlaceReward: There is nothing to win"),
    ];

    /// <summary>
    /// One start serves the whole table, so the slips must not get in each other's way: a new one
    /// needs a path, and where it matters an ID, that no other entry uses, unless the clash is the
    /// slip.
    /// </summary>
    [Fact]
    public void Each_is_told_with_its_place_and_the_game_starts_without_it()
    {
        string folder = DataFolder.File("more");
        // Told is of no use yet; it is compared once the errors have been taken.
        foreach (var (file, text, _) in slips)
        {
            string path = Path.Combine(folder, file);
            // Many entries lie in folders of their own, which WriteAllText wouldn't create. For a
            // folder that exists already, such as picnic, this does nothing.
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllText(path, text);
        }
        // Comes after the writing and before the start, so that the start already meets the broken
        // files beside the good ones.
        Assets.Mount(folder);
        // This is a check in itself: a slip that stopped the game from starting would end the test
        // here.
        Start(level: 2);
        // Slips inside an asset come to light when it is read, so these keys are asked for before
        // the errors are taken. Their roots are of many kinds, hence the common type. picnic/look
        // and picnic/looks are loaded again further down, but an error told only then would be
        // missed.
        foreach (string key in (string[])["picnic/story", "picnic/stall", "picnic/questions", "picnic/mark", "picnic/shelf", "picnic/crumbs", "picnic/party", "picnic/looks", "picnic/feel", "picnic/crunch", "picnic/gardens", "remote-config/picnic", "kinds/picnic/wall", "picnic/tent", "picnic/look", "picnic/recovery", "picnic/legend", "levels/picnic"]) Assets.Load(key, typeof(EngineObject));
        var pack = Assets.Load<SceneObject>("picnic/pack").Get<StoreBundle>()!;
        var lunch = Assets.Load<SceneObject>("picnic/lunch");
        // Only the list of offers is kept here; what should be left of its two items is checked
        // below.
        var stages = Assets.Load<EndlessOfferScriptable>("picnic/gifts").configs[0].OfferItems;
        var ladder = Assets.Load<DailyRushEventScriptable>("events/stroll/event").sets[0].SetItems;
        // The row's template, rewards/flyuot, doesn't exist. Showing a reward all the same proves
        // that the row copes without it, as an exception would fail the test.
        Assets.Load<SceneObject>("picnic/prize").Instantiate().Get<RewardRow>()!.Show([new Reward { ItemID = "CN", Amount = 5 }]);
        // The file leaves CanvasGroup empty, which is told as an error, yet the effect must end up
        // with a group to work on.
        Assert.NotNull(Assets.Load<SceneObject>("picnic/veil").Get<PNL_SceneTransitionEffect>()!.canvasGroup);
        var settings = Assets.Load<Match3Settings>("picnic/settings");
        var (party, cascade) = (Assets.Load<PartyQuestScriptable>("picnic/gala"), Assets.Load<CascadeEventScriptable>("picnic/climb"));
        var (duel, race) = (Assets.Load<VersusEventScriptable>("picnic/joust"), Assets.Load<RaceEventScriptable>("picnic/relay"));

        // Has to follow the loads above, since their errors are part of what the table expects.
        var errors = TakeErrors();
        Assert.All(slips, slip => Assert.Contains(errors, error => error.Contains(slip.Told)));
        // Both Unclosed.xml and the tent that uses it expect this text, and one error has to
        // satisfy the two.
        Assert.Single(errors, error => error.Contains("Unclosed.xml(2): <UIPanel> has no end")); // for all who need it
        // In party.xml the error names the template effects/ribbons; the path asked for inside it
        // must not turn up in any error.
        Assert.DoesNotContain(errors, error => error.Contains("Spray"));
        Assert.Contains(errors, error => error.Contains("raffle/event.xml(4): Rewards: There is room for 8 only"));
        Assert.Contains(errors, error => error.Contains("raffle/event.xml(1): EventID: \"race\" is that of "));
        // The fourth item of the set has a RequiredCount and nothing else, neither something to do
        // nor something to win.
        Assert.Contains(errors, error => error.Contains("stroll/event.xml(6): Sets: 1: SetItems: 4: There is neither a Goal nor a reward"));
        Assert.Contains(errors, error => error.Contains("gifts.xml(6): Amount: -5 is less than 1"));
        // The next three lack what their class needs: a booster_pack its Coins, a store_bundle
        // with a price its Contents, and infinite_lives its Minutes. Each is told at its own line,
        // so one bad item doesn't keep the following ones from being checked.
        Assert.Contains(errors, error => error.Contains("packs.xml(7): Catalogue: picnic_free: Coins: "));
        Assert.Contains(errors, error => error.Contains("packs.xml(8): Catalogue: picnic_empty: Contents: "));
        Assert.Contains(errors, error => error.Contains("packs.xml(9): Catalogue: picnic_short: Minutes: "));
        // The raffle would end on the 6th of August, a day before its start on the 7th.
        Assert.Contains(errors, error => error.Contains("raffle/event.xml(2): EventSchedules: 1: End: "));
        // A pair needs both sides. As the shape is missing, the pair goes as a whole and isn't
        // kept with half of it empty.
        Assert.Empty(Assets.Load<ViewLibraryPage>("picnic/look").ArchetypePairs);
        // Covers the items of packs.xml and picnic_price too, among them some without an error
        // text of their own here: picnic_amount with its "2x CN", and picnic_endless, whose set
        // names itself. A faulty item must not be on sale in part.
        Assert.DoesNotContain(ServerService.CatalogItems, item => item.ItemId.StartsWith("picnic"));
        var looks = Assets.Load<ViewLibrary>("picnic/looks");
        // The file names a hammer that doesn't exist and says nothing of AnimationSettings, so a
        // wrong value and an absent one both have to be filled.
        Assert.All<object>([looks.HammerTemplate, looks.AnimationSettings], Assert.NotNull); // or no level could start
        // Four items go in and one is left, that of events/rush/goals/win. The first names a goal
        // that doesn't exist and takes the bonus after it along; the fourth is empty.
        Assert.NotNull(Assert.Single(ladder).goal); // nobody earns the reward of a goal that isn't there
        // The value of "b" has no closing quote, yet both codes stay, in the order of the file:
        // the slip costs neither its own line nor the one before.
        Assert.Equal("rb", string.Concat(Assets.Load<LevelLegend>("picnic/legend").Codes.Keys));
        // The file says qv_bundel_1. The near name that the error suggests is also the one put to
        // use, and so it is with "Hamer" and Hammer below.
        Assert.Equal("qv_bundle_1", pack.ProductId);
        // Active is misspelt as "flase" in the file, and the button must still come out switched
        // off.
        Assert.False(lunch.FindDeep("Close")!.ActiveSelf); // a cross where there is no way back
        Assert.Contains(settings.BoosterUnlockSettings, unlock => unlock.BoosterId == BoosterIds.Hammer);
        // The first offer goes because of its product, picnic_basket. In the second, "CM" is not
        // in the catalogue, one ItemID is empty and one amount is -5, so of four rewards the lives
        // alone remain.
        Assert.Equal(["infinite_lives_30_min"], Assert.Single(stages).customRewards.Rewards.Select(reward => reward.ItemID));
        // more.xml brings a second booster_hammer without a price. The 500 coins show that the
        // item which was there first is kept and not overwritten.
        Assert.Equal(500, (int)ServerService.GetCatalogItemForce("booster_hammer").VirtualCurrencyPrices["CN"]);

        // What an event lacks is like what stands beside it.
        Assert.Equal([9, 8, 7, 5, 5], Enumerable.Range(0, party.StageCount).Select(stage => party.GetStageConfiguration(stage).MaxRemaining));
        // The middle tier has "3O" with a letter for its points and no rewards. It takes both from
        // the tier after it, 40 points and 9 coins, and stays in the list, so the ladder keeps its
        // three steps.
        Assert.Equal([(20, 5), (40, 9), (40, 9)], cascade.GetEventData(CascadeEventTargetType.BlueDiamondTile).rewards.Select(tier => (tier.requiredPoints, tier.rewards[0].Amount)));
        // The schedule asks for HomingTile but ends up with BlueDiamondTile, the target whose data
        // was read just above. It has no End either, and gets the day after its start on the 5th.
        // The first ten characters are the date without the time.
        Assert.Equal((CascadeEventTargetType.BlueDiamondTile, "2024-08-06"), (cascade.eventSchedules[0].CascadeTarget, cascade.eventSchedules[0].End[..10]));
        duel.aiBehaviour.SetUp(averageLevelsPerDay: 1, seed: 1, duel.segmentInfos[0].CompetitionDuration);
        // An attempt takes 5 minutes and brings 3 points, doubled by the "hard" difficulty. Thirty
        // minutes hold 6 attempts, and 6 x 3 x 2 is 36. The file describes attempt 1 only, so the
        // later ones have to count like it. With one choice in each list, the seed can't change
        // the result.
        Assert.Equal(36, duel.aiBehaviour.CalculateBotScore(30));
        // The second prize has the letter "S" for its amount and so nothing to win. It takes the 3
        // of the third place, not the 9 of the first: a gap is filled by what comes after it, as
        // in the two ladders above.
        Assert.Equal([9, 3, 3], Enumerable.Range(0, 3).Select(place => race.GetPlacementRewards(place)!.Rewards[0].Amount));
        // The file fills in the probabilities for Hard only; SuperHard must not be left empty, and
        // has a single entry just as Hard does.
        Assert.Single(race.aiBehaviour.activeProbabilitiesSuperHard);
    }
}
