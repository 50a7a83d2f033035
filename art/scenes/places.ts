/*
 * Turns the name of a screen into a finished Picture. The names are the keys of one table whose
 * values are drawing functions; place looks a name up, runs that one function and hands its text
 * to picture, with the larger box listed for the name or else screen. Names that differ only by
 * land, number or grade are generated in groups and spread into the table. The sights serve twice:
 * they are ordinary places, and elsewhere picks among them for a name the table lacks.
 */
import { type Box, hash, rect, vertical } from "../svg";
import { type Land, landNames } from "./lands";
import { type Picture, picture } from "./picture";
import { antiqueHall, treasureNiche } from "./places/antiqueHall";
import { appraisalPavilion } from "./places/appraisalPavilion";
import { appraisalYard } from "./places/appraisalYard";
import { arenaVenue } from "./places/arenaVenue";
import { bossDen } from "./places/bossDen";
import { battle } from "./places/battle";
import { boneYard } from "./places/boneYard";
import { bountyWall } from "./places/bountyWall";
import { campSite, wide } from "./places/campsite";
import { chapter, standingView, view } from "./places/chapters";
import { curioRoom } from "./places/curioRoom";
import { dressingRoom } from "./places/dressingRoom";
import { boxVault } from "./places/boxVault";
import { elementGround } from "./places/elementGround";
import { encounter } from "./places/encounter";
import { examYard } from "./places/examYard";
import { fateHall } from "./places/fateHall";
import {
  festivalGround,
  festivalGrounds,
  festivalStreet,
  type GroundName,
} from "./places/festivalGrounds";
import { labyrinthDoor, wantedLane } from "./places/wantedLane";
import { forbiddenMaze } from "./places/forbiddenMaze";
import { forbiddenGate } from "./places/forbiddenGate";
import { guildCorners } from "./places/guildCorners";
import { guildGround } from "./places/guildGround";
import { guildGroundBox } from "./places/guildSites";
import { cloudTerrace } from "./places/cloudTerrace";
import { dogHome, guildHall } from "./places/indoors";
import { idolCliff } from "./places/idolCliff";
import { ladderTower } from "./places/ladderTower";
import { lampGate } from "./places/lampGate";
import { lanternRiver } from "./places/lanternRiver";
import { lionShrine, lionSky } from "./places/lionShrine";
import { login } from "./places/login";
import { strategy, world, worldSea } from "./places/maps";
import { pagodaHall, pagodaSky } from "./places/pagoda";
import { mineMountain } from "./places/mineMountain";
import { partnerFire, partnerMeadow } from "./places/partners";
import { nightRoad } from "./places/nightRoad";
import { petGarden } from "./places/petGarden";
import { playSquare } from "./places/playSquare";
import { rallyGround } from "./places/rallyGround";
import { rankingHall, rankingPodium } from "./places/rankingHall";
import { boardwalk, screen } from "./places/scenery";
import { mirageHall, miragePier, mirageRoad, mirageSight, sightBox } from "./places/mirage";
import { ruinCourt } from "./places/ruinCourt";
import { sacrificeAltar } from "./places/sacrificeAltar";
import { scienceDesk } from "./places/scienceDesk";
import { auctionHall, shopCounter, shopNight, towerSky } from "./places/shops";
import { seasonCount, seasonYard } from "./places/seasonYard";
import { soulHall, soulPool, soulTable } from "./places/soulHall";
import { shoutingRiver } from "./places/shoutingRiver";
import { spiritTree } from "./places/spiritTree";
import { growth, reward } from "./places/stage";
import { stoneAuction } from "./places/stoneAuction";
import { stoneHall } from "./places/stoneHall";
import { storyStage } from "./places/storyStage";
import { storyHarbour, storyInn, storyPass, storyTomb } from "./places/stories";
import { starVault, summoning } from "./places/summoning";
import { stillTerrace } from "./places/stillTerrace";
import { tofuRoad, tofuYard } from "./places/tofuLane";
import { teamHall } from "./places/teamTerrace";
import { terrace, terraceGrades } from "./places/terrace";
import { threePeaks } from "./places/threePeaks";
import { weaponHall } from "./places/weaponHall";
import { weighingLair } from "./places/weighingLair";
import { wormHollow } from "./places/wormHollow";
import { wonderSquare } from "./places/wonderSquare";
import { tombHall, treasureRoom } from "./places/ancientTomb";
import { trapVault } from "./places/trapVault";
import { trialCourt, trialHall, trialRoom, trialVault } from "./places/trialGrounds";
import { guildCave } from "./places/caveDig";
import { cardTable, waysideStove } from "./places/teamRun";
import { villageWell } from "./places/well";
import { fair } from "./places/wheels";

export { standing } from "./places/battle";
export { campPlots } from "./places/campPlots";
export { chapterStops } from "./places/chapterStops";
export { worldLands } from "./places/worldLands";

/**
 * The tables hold functions, not finished text, so loading them draws nothing and a screen costs
 * its work only when place asks for it. A drawing that needs an argument has to be wrapped in a
 * function without one.
 */
type Draw = () => string;

/**
 * Makes one entry for each name in landNames and binds the land to it, since place calls an entry
 * without arguments. For the kind "vault" and the land "river" the key is "vault-river", and
 * calling it runs starVault("river").
 */
const forEachLand = (kind: string, draw: (land: Land) => string): Record<string, Draw> =>
  Object.fromEntries(landNames.map((land) => [`${kind}-${land}`, () => draw(land)]));

/**
 * The pool from which elsewhere chooses. It chooses by position, so adding, removing or moving an
 * entry changes which sight an unknown name gets. Each drawing here must fill a plain screen,
 * because unknown names are given that box.
 */
const sights: Record<string, Draw> = {
  ...forEachLand("view", standingView),
  "story-tomb": storyTomb,
  "story-inn": storyInn,
  "story-pass": storyPass,
  "story-harbour": storyHarbour,
};

/**
 * The keys are the names that callers pass to place, so their spelling counts, odd ones included.
 * Where two entries share a key the later one wins; the sights are spread last and would replace a
 * place of the same name. Seasons count from 1 while the index counts from 0, hence i + 1 in both
 * the key and the argument: the first entry is "season-1" and calls seasonYard(1). Object.keys
 * gives plain strings, which is why the name of a festival ground needs the cast.
 */
const places: Record<string, Draw> = {
  login,
  "village-well": villageWell,
  camp: campSite,
  "dog-home": dogHome,
  "guild-hall": guildHall,
  "guild-ground": guildGround,
  ...guildCorners,
  img_guildworldTeamBg: rallyGround,
  "mine-mountain": mineMountain,
  "appraisal-pavilion": appraisalPavilion,
  "appraisal-yard": appraisalYard,
  "sacrifice-altar": sacrificeAltar,
  "science-desk": scienceDesk,
  "antique-hall": antiqueHall,
  "treasure-niche": treasureNiche,
  world,
  "world-sea": worldSea,
  strategy,
  growth,
  "partner-fire": partnerFire,
  "partner-meadow": partnerMeadow,
  "pet-garden": petGarden,
  "weapon-hall": weaponHall,
  "dressing-room": dressingRoom,
  "fate-hall": fateHall,
  "still-terrace": stillTerrace,
  "wonder-square": wonderSquare,
  ...Object.fromEntries([0, 1, 2, 3].map((n) => [`element-${n}`, () => elementGround(n)])),
  "soul-blue": () => soulHall("blue"),
  "soul-red": () => soulHall("red"),
  "soul-green": () => soulHall("green"),
  "soul-pool": soulPool,
  "soul-table": soulTable,
  "curio-room": curioRoom,
  "idol-cliff": idolCliff,
  "spirit-tree": spiritTree,
  "ranking-hall": rankingHall,
  "ranking-podium": rankingPodium,
  "pagoda-sky": pagodaSky,
  "pagoda-hall": pagodaHall,
  "lion-shrine": lionShrine,
  "lion-sky": lionSky,
  "play-square": playSquare,
  "bounty-wall": bountyWall,
  "festival-carousel": festivalStreet,
  ...Object.fromEntries(
    Object.keys(festivalGrounds).map((name) => [
      `festival-${name}`,
      () => festivalGround(name as GroundName),
    ]),
  ),
  "arena-venue": arenaVenue,
  "cloud-terrace": cloudTerrace,
  "ladder-tower": ladderTower,
  "lantern-river": lanternRiver,
  "three-peaks": threePeaks,
  "weighing-lair": weighingLair,
  "boss-den": bossDen,
  "forbidden-gate": forbiddenGate,
  "forbidden-maze": forbiddenMaze,
  "wanted-lane": wantedLane,
  "labyrinth-door": labyrinthDoor,
  "worm-hollow": wormHollow,
  "guild-cave": guildCave,
  "trap-vault": trapVault,
  "trial-court": trialCourt,
  "trial-hall": trialHall,
  "trial-room": trialRoom,
  "trial-vault": trialVault,
  "box-vault": boxVault,
  "exam-yard": examYard,
  encounter,
  "story-pier": () => view("river") + boardwalk(),
  "tomb-hall": tombHall,
  "treasure-room": treasureRoom,
  "shouting-river": shoutingRiver,
  bg_mirage1: miragePier,
  bg_mirage2: mirageHall,
  bg_mirage4: mirageRoad,
  "mirage-sight": mirageSight,
  "ruin-court": ruinCourt,
  "card-table": cardTable,
  img_expdBless: waysideStove,
  "tofu-yard": tofuYard,
  "tofu-road": tofuRoad,
  reward,
  summoning,
  "bone-yard": boneYard,
  fair,
  "shop-counter": shopCounter,
  "shop-night": shopNight,
  "auction-hall": auctionHall,
  "stone-auction": stoneAuction,
  "stone-hall": stoneHall,
  "tower-sky": towerSky,
  ...Object.fromEntries(
    Array.from({ length: seasonCount }, (_, i) => [`season-${i + 1}`, () => seasonYard(i + 1)]),
  ),
  ...forEachLand("vault", starVault),
  ...forEachLand("battle", battle),
  ...forEachLand("chapter", chapter),
  ...forEachLand("hall", teamHall),
  ...forEachLand("gate", lampGate),
  ...forEachLand("stage", storyStage),
  "night-road": nightRoad,
  ...Object.fromEntries(terraceGrades.map((grade) => [`terrace-${grade}`, () => terrace(grade)])),
  ...sights,
};

/**
 * The names with a drawing of their own, the sights among them; place answers others too, so a
 * name absent here is no error. placeBoxes goes by the same names: if a key is changed above but
 * not there, its place falls back to the box of a screen.
 */
export const placeNames = Object.keys(places);

/** Of the places that are larger than a screen. */
export const placeBoxes: Record<string, Box | undefined> = {
  camp: wide,
  "guild-ground": guildGroundBox,
  "mirage-sight": sightBox,
};

/** The light of a place that has no picture of its own. */
const tints = ["#1B3A6A", "#5A2A6E", "#7A2A3A", "#1F5A4A", "#7A4A1A", "#2A6A8A"];

/**
 * Both the sight and its tint follow from the hash of the name; no counter or random number takes
 * part, and nothing is stored between calls.
 */
function elsewhere(name: string): string {
  // It has to be a whole number from 0 up: % keeps the sign, and a negative remainder would find
  // no sight below.
  const h = hash(name);
  // These are still functions; only the chosen one is called.
  const draws = Object.values(sights);
  // Leaving out the low 8 bits keeps the tint from simply following the sight. With twelve sights,
  // say, h % 12 would already fix h % 6, and each sight would come in one tint only. For h = 1000
  // the shift gives 3, so the fourth tint is taken.
  const tint = tints[(h >>> 8) % tints.length]!;
  // The light covers the whole box, not just 1080 x 2160. It is the box that place uses for an
  // unknown name, so no untinted strip is left above or below.
  const [x, y, width, height] = screen;
  // One colour at three strengths: half opaque at the top, faintest two fifths of the way down,
  // where the sight shows best, and stronger again at the foot.
  const light = vertical([0, tint, 0.5], [0.4, tint, 0.12], [1, tint, 0.42]);
  // The light must come after the sight, as SVG paints in the order of the text; put first, it
  // would be covered by the drawing.
  return draws[h % draws.length]!() + rect(x, y, width, height, 0, light);
}

/**
 * A full screen by its name. Its 0, 0 is the upper left corner of a screen of 1080 x 2160; longer
 * phones see 120 more above and below. An unknown name gives one of the sights in a light of its
 * own.
 */
export const place = (name: string): Picture =>
  picture((places[name] ?? (() => elsewhere(name)))(), placeBoxes[name] ?? screen);
