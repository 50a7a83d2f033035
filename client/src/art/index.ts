/*
 * Decides which art module draws the picture or puppet behind an address, and installs that choice
 * as the engine's painter. An address is parsed once, then tried against an ordered table of
 * patterns, and the handler of the first match loads its module and calls one of its functions.
 * Because the first match wins, narrow patterns have to stand above the broad ones, and both
 * tables end in a pattern that takes whatever is left. The prefetch functions run the same loaders
 * with an empty callback, so that modules are there before a screen needs them. `installArt` has
 * to run before anything is drawn, and it also sets where sounds come from.
 */
import { sound } from "../../../engine/host";
import type { AnyPicture } from "../../../engine/res/drawing";
import { manifest } from "../../../engine/res/manifest";
import { type Painter, setPainter } from "../../../engine/res/painter";
import type { Puppet } from "../../../engine/res/puppet";
import { type Address, matching, parseAddress } from "./address";
import { firstSign } from "./firstSigns";
import { lazy, type Soon, whenHere } from "./lazy";

/**
 * Each import sits inside a function, so naming a module here does not start loading it by itself.
 * The paths are written out as plain strings because bundlers split code by literal import paths;
 * a path put together at run time could not be followed in the same way.
 */
const activityDraws = lazy(() => import("./activityDraws"));
const antiques = lazy(() => import("./antiques"));
/**
 * Among the modules `prefetchFirstArt` loads, though its one picture route is an exact file name.
 */
const blackMask = lazy(() => import("./blackMask"));
const battle = lazy(() => import("./battle"));
const beast = lazy(() => import("./beast"));
const bounties = lazy(() => import("./bounties"));
/**
 * The same pattern, `dynamic/camp/`, stands in both tables. Whether a picture or a puppet comes
 * back depends on which painter method was asked, not on the address.
 */
const camp = lazy(() => import("./camp"));
/**
 * Reached through puppets only. Besides its module it has data of its own to fetch:
 * `prefetchFirstArt` asks for `fetchCreatures`, while `prepareFigures` asks for `fetchAll`.
 */
const creatures = lazy(() => import("./creatures"));
const digField = lazy(() => import("./digField"));
const circuits = lazy(() => import("./circuits"));
const dogHouse = lazy(() => import("./dogHouse"));
/**
 * Its puppet route has to stand above the general `dynamic/skin/` one, which would otherwise send
 * furniture to `skins`.
 */
const furniture = lazy(() => import("./furniture"));
/**
 * Its route for "bg_cave2." must come before `BACKGROUNDS`, which also matches a file such as
 * "/bg_cave2.png" and would hand it to `places`.
 */
const earthCrack = lazy(() => import("./earthCrack"));
/**
 * Takes the puppets that no other pattern claims, through the last entry of that table. A new kind
 * of puppet without a route of its own therefore ends up in `effectPuppet`.
 */
const effects = lazy(() => import("./effects"));
const emoji = lazy(() => import("./emoji"));
const gacha = lazy(() => import("./gacha"));
const expedition = lazy(() => import("./expedition"));
/**
 * The luck ring takes its number from the last character of the name alone: "quan3" gives 3,
 * "quan12" would give 2, and a name ending in a letter gives NaN.
 */
const fate = lazy(() => import("./fate"));
/**
 * Addresses under `dynamic/activity/` are shared out among several modules by file name.
 * Backgrounds, tops and banners come here, "place" goes to `activityDraws`, titles go to
 * `ornaments` and "propIcon" to `icons`. The pattern allows one digit at most, so "bg1.png" is
 * matched by it and "bg12.png" is not.
 */
const festivals = lazy(() => import("./festivals"));
const guildCave = lazy(() => import("./guildCave"));
const guildMine = lazy(() => import("./guildMine"));
/**
 * Grid icons come here only after the two routes above have taken the "step/" folder and
 * "flyPoint" for `signs`. Put below the general `VQMapGridIcon` route, those two would never be
 * reached.
 */
const guildWorld = lazy(() => import("./guildWorld"));
/**
 * The last picture route leads here, so an address that matches nothing else is drawn as an icon.
 * It is left out of `prefetchFirstArt` and loaded with `prefetchBattleArt` instead, which is why
 * small pictures needed early have routes to `people` and `signs`.
 */
const icons = lazy(() => import("./icons"));
const idle = lazy(() => import("./idle"));
/**
 * Asked first for drop icons with a Chinese name. When `knownItem` has nothing for the name, the
 * route goes on to `icons`, so that module is loaded only for names unknown here.
 */
const items = lazy(() => import("./items"));
const maze = lazy(() => import("./maze"));
/**
 * Three routes share the `dynamic/fashion/` folder, and their order matters. "pinzhi" with a digit
 * is a quality frame, a plain number such as "12.png" or "12_name.png" is a look, and any other
 * file directly in the folder is a background. The last pattern would match the first two kinds as
 * well.
 */
const looks = lazy(() => import("./looks"));
const mines = lazy(() => import("./mines"));
/**
 * Many routes pass a copy of the address with another name, so that one drawing function serves
 * several addresses. For a "字-" file the first two characters are cut off and the rest becomes the
 * title. For "title" and "zi" files the text comes from `LETTERINGS`, as with "zi1", or else from
 * the name of the innermost folder.
 */
const ornaments = lazy(() => import("./ornaments"));
const ladder = lazy(() => import("./ladder"));
const pagoda = lazy(() => import("./pagoda"));
const connecting = lazy(() => import("./connecting"));
const collection = lazy(() => import("./collection"));
const stairway = lazy(() => import("./stairway"));
const partners = lazy(() => import("./partners"));
/**
 * Draws the heads for the picture table and, through `figure`, whole persons for the puppet table.
 * It is loaded by `prepareFigures` as well as by `prefetchFirstArt`.
 */
const people = lazy(() => import("./people"));
const pets = lazy(() => import("./pets"));
const petTower = lazy(() => import("./petTower"));
const petTalents = lazy(() => import("./petTalents"));
/**
 * Takes the addresses matched by the three background patterns below, along with single files that
 * are mapped to a fixed view, such as "wonder_pi" to "view-sky".
 */
const places = lazy(() => import("./places"));
const purchases = lazy(() => import("./purchases"));
const rawStones = lazy(() => import("./rawStones"));
const rogue = lazy(() => import("./rogue"));
/**
 * Tiles under `map/tiles/` can be asked for as a picture or as a puppet, and both tables send them
 * here.
 */
const rooms = lazy(() => import("./rooms"));
const scroll = lazy(() => import("./scroll"));
const shops = lazy(() => import("./shops"));
const sacrifice = lazy(() => import("./sacrifice"));
const sideTower = lazy(() => import("./sideTower"));
/**
 * For `dynamic/sign/` this module is only asked when `firstSign` has no drawing of that name; a
 * sign found there needs no loading of `signs`.
 */
const signs = lazy(() => import("./signs"));
/**
 * Reached only through `thing`, so it draws puppets and no pictures.
 */
const skins = lazy(() => import("./skins"));
const slingshot = lazy(() => import("./slingshot"));
const souls = lazy(() => import("./souls"));
const team = lazy(() => import("./team"));
const titles = lazy(() => import("./titles"));
const titleLevels = lazy(() => import("./titleLevels"));
const tomb = lazy(() => import("./tomb"));
const trialDoor = lazy(() => import("./trialDoor"));
const trapVault = lazy(() => import("./trapVault"));
const travel = lazy(() => import("./travel"));
const treasurePot = lazy(() => import("./treasurePot"));
const tutorials = lazy(() => import("./tutorials"));
const weaponSuits = lazy(() => import("./weaponSuits"));
/**
 * The main pass names its lands "land3" where this module expects "island_3", so the route
 * rewrites the name before calling it.
 */
const worldMap = lazy(() => import("./worldMap"));

/**
 * A pattern and the handler it leads to. A handler may answer undefined, and that answer is final:
 * the routes below are not tried. An unknown kind under `dynamic/ui/idle/`, for example, yields no
 * picture rather than an icon. Keep the g and y flags off these patterns, since they make a RegExp
 * remember its last position between calls.
 */
type Route<T> = readonly [RegExp, (address: Address) => Soon<T | undefined>];

/**
 * Matches whole file names only: "/view-sky.png" fits, while "/view-sky2.png" does not, because
 * letters alone may follow the dash.
 */
const PLACE_NAMES = /\/((view|battle|chapter|story)-[a-z]+|strategy)\.\w+$/;
/**
 * The file is named after the land alone, so its route puts "view-" in front: "snow" is drawn as
 * "view-snow".
 */
const LAND_NAMES = /\/VQDogPlace\/(.*\/)?(bamboo|tomb|forest|river|desert|volcano|snow|sky)\.png$/;
/**
 * Three loose tests: a folder named uibg, bg or VQMap anywhere in the path, a file called bg,
 * skyBg or starBg with an optional suffix, or any .jpg at all. This is so broad that its route
 * stands near the end of the table; a picture with a module of its own needs a route above it.
 */
const BACKGROUNDS = /\/(uibg|bg|VQMap)\/|\/(bg|skyBg|starBg)(_\w+)?\.\w+$|\.jpg$/;

/** What stands on an activity's bands beside its name. */
const LETTERINGS: Record<string, string | undefined> = { zi1: "一级一份", zi2: "进阶奖励" };

/** Who stands in the middle of a festival's ground. */
const hosts: Record<string, string> = {
  kaifuqingdian: "小虎",
  damofengqi: "石敢",
  nanlingxuying: "花旦",
  zhenhunshilian: "师爷",
  wuyi: "老秦",
  xinchun: "云娘",
};
/**
 * Built from the keys of `hosts`, so a new festival needs only an entry there. The keys go into
 * the pattern unescaped and must therefore hold no characters special to a RegExp. Group 1 gives
 * the key back: a path with "/uieffect/wuyi/dz_" leads to 老秦.
 */
const FESTIVAL_HOSTS = new RegExp(`/uieffect/(${Object.keys(hosts).join("|")})/dz_`);

/** Who draws a picture: the first whose pattern is found in the address. */
const pictures: Route<AnyPicture>[] = [
  [/^dynamic\/camp\//, (at) => camp((art) => art.campPicture(at))],
  [
    /\/VQGuild\/(flag|logo)\d+\./,
    (at) => {
      // The route's pattern has already found the word and its digits in the path, hence the
      // non-null assertion. "logo12" splits into the kind "logo" and the name "12".
      const [, kind, name] = /(flag|logo)(\d+)/.exec(at.name)!;
      const folder = kind === "flag" ? "guildFlag" : "guildCrest";
      // Spreading `at` makes a new address, so the parsed one stays as it was.
      return icons((art) => art.icon({ ...at, folders: [folder], name }));
    },
  ],
  [/^dynamic\/dig\//, (at) => digField((art) => art.digPicture(at))],
  [/^dynamic\/guildCave\//, (at) => guildCave((art) => art.cavePicture(at))],
  [/^dynamic\/guildMine\//, (at) => guildMine((art) => art.minePicture(at))],
  [/^dynamic\/VQMapGridIcon\/step\//, (at) => signs((art) => art.signPicture(at.name))],
  [/^dynamic\/VQMapGridIcon\/flyPoint\./, () => signs((art) => art.signPicture("star"))],
  [/^dynamic\/VQMapGridIcon\//, (at) => guildWorld((art) => art.gridIcon(at))],
  [/^ui:\/\/VQGuildWorld\/img_rader/, (at) => guildWorld((art) => art.radarSign(at))],
  [/^ui:\/\/VQEffectSelect/, (at) => guildWorld((art) => art.selection(at))],
  [/^dynamic\/activity\/[^/]+\/place\./, (at) => activityDraws((art) => art.drawPlace(at))],
  [
    /^dynamic\/activity\/[^/]+\/字-/,
    (at) => ornaments((art) => art.title({ ...at, name: at.name.slice(2) })),
  ],
  [/^dynamic\/mine\//, (at) => mines((art) => art.minePiece(at))],
  [/^ui:\/\/DiggingRes/, (at) => mines((art) => art.diggingPicture(at))],
  [/^dynamic\/activityDraw\//, (at) => activityDraws((art) => art.drawFurniture(at))],
  [/\/activityEntranceViewIcon\//, (at) => festivals((art) => art.entranceIcon(at))],
  [/^dynamic\/activity\/tabIcon\//, (at) => festivals((art) => art.placePicture(at))],
  // The item by which the festival's pass counts.
  [/^dynamic\/activity\/[^/]+\/propIcon\./, () => icons((art) => art.namedThing("灯会灯笼"))],
  [
    /^dynamic\/activity\/([^/]+\/(bg|top)\d?\.|banner\/)/,
    (at) => festivals((art) => art.festivalPicture(at)),
  ],
  [
    /^dynamic\/activity\/[^/]+\/(title|zi)\d?\./,
    (at) =>
      ornaments((art) => art.title({ ...at, name: LETTERINGS[at.name] ?? at.folders.at(-1)! })),
  ],
  [/\/vqdog\/diary\//, (at) => dogHouse((art) => art.diaryPicture(at))],
  [/^dynamic\/dogHouse\//, (at) => dogHouse((art) => art.dogHousePicture(at))],
  [/^ui:\/\/VQDogHouseView\/dogBubble$/, () => people((art) => art.dogHead())],
  [/^map\/tiles\//, (at) => rooms((art) => art.tilePicture(at))],
  [/^ui:\/\/VQHeadTitle\d+\//, (at) => titles((art) => art.animatedTitle(at))],
  [
    /^ui:\/\/VQGetNewArtifactLight\//,
    (at) => ornaments((art) => art.namedPart({ ...at, name: "rays" })),
  ],
  [
    /^ui:\/\/VQBattleStartVFX2\//,
    (at) => ornaments((art) => art.namedPart({ ...at, name: "light" })),
  ],
  [
    /^ui:\/\/(VQEffect|VQAntiqueBigLight|Effect\/|.*\/Effect$)/,
    (at) => effects((art) => art.effectClip(at)),
  ],
  [
    /^ui:\/\/VQMain\/img_n7$|^dynamic\/figure\/shadow\./,
    () => ornaments((art) => art.groundShadow()),
  ],
  [/^dynamic\/partnerRoad\//, (at) => partners((art) => art.roadPicture(at))],
  [/^ui:\/\/VQExplorationTaskView\/score$/, () => signs((art) => art.signPicture("star"))],
  [/^dynamic\/battlepass\//, (at) => festivals((art) => art.passPicture(at))],
  [
    /\/VQMainPass\/land\d/,
    (at) =>
      worldMap((art) => art.worldMapPicture({ ...at, name: at.name.replace("land", "island_") })),
  ],
  [/^dynamic\/ui\/idle\//, (at) => idle((art) => art.stagePicture(at))],
  [
    /\/(purchase|VQFund|VQDiscount|VQBattlePassBg)\//,
    (at) => purchases((art) => art.purchasePicture(at)),
  ],
  [/\/VQFastBoom\/hint\d/, (at) => idle((art) => art.hintPicture(at))],
  [/\/VQArea\/entry_id_/, (at) => titleLevels((art) => art.titleEmblem(at))],
  [/\/VQRoleFateRes\/quan/, (at) => fate((art) => art.luckRing(Number(at.name.at(-1))))],
  [
    /\/VQHeadTitleRes\/head1$/,
    (at) => places((art) => art.background({ ...at, name: "dressing-room" })),
  ],
  [
    /\/VQFashionEffect\/select$/,
    (at) => ornaments((art) => art.namedPart({ ...at, name: "cellRing" })),
  ],
  [/^ui:\/\/VQSacrificeLotteryView\/pinzhi/, (at) => ornaments((art) => art.qualityFrame(at))],
  [/^dynamic\/fashion\/pinzhi\d/, (at) => ornaments((art) => art.qualityFrame(at))],
  [/^dynamic\/fashion\/\d+(_name)?\./, (at) => looks((art) => art.lookPicture(at))],
  [/^dynamic\/fashion\/[^/]+$/, (at) => places((art) => art.background(at))],
  [/^dynamic\/combatGround\//, (at) => battle((art) => art.groundPicture(at))],
  [/\/combatVFX\/(shapes|banner)\//, (at) => battle((art) => art.effectPicture(at))],
  [/\/(emojiAni|expression)\//, (at) => emoji((art) => art.emoji(at))],
  [/\/(formationBg|petDescBg|petTag_|VQTagBg\/)/, (at) => pets((art) => art.petPicture(at))],
  [
    /\/bg_cave2\.|\/difeng\/bg\/|\/VQExplore\/dixue\//,
    (at) => earthCrack((art) => art.crackPicture(at)),
  ],
  [/^ui:\/\/VQDifeng\/btn_/, (at) => earthCrack((art) => art.filterSign(at))],
  [/^ui:\/\/Dianlu/, (at) => circuits((art) => art.pipePicture(at))],
  [/^ui:\/\/VQSokoban\//, (at) => circuits((art) => art.boxPicture(at))],
  [/^ui:\/\/VQBossWanted\//, (at) => bounties((art) => art.noticePicture(at))],
  [/^ui:\/\/VQRogue\//, (at) => rogue((art) => art.legendPicture(at))],
  [/^ui:\/\/VQRestrictArea\//, (at) => maze((art) => art.mazePicture(at))],
  [/^ui:\/\/VQAncientTomb\//, (at) => tomb((art) => art.tombPicture(at))],
  [/\/VQRelicsExplore\/site\//, (at) => places((art) => art.sitePicture(at))],
  [/\/(VQRelicsExplore\/sight|guildActivity)\//, (at) => places((art) => art.siteSight(at))],
  [/^ui:\/\/Expedition\/dice/, (at) => expedition((art) => art.dicePicture(at))],
  [/^ui:\/\/VQAdventure\//, (at) => expedition((art) => art.lockPicture(at))],
  [/^dynamic\/VQDailyLevel\//, (at) => expedition((art) => art.dailyLevelPicture(at))],
  [/^ui:\/\/VQExploreSideFB\//, (at) => sideTower((art) => art.sideTowerPicture(at))],
  [/\/VQAntiqueSuit\//, (at) => weaponSuits((art) => art.suitEmblem(at))],
  [
    /\/VQgacha\/pillar_|\/VQTurntable\/(disc|ring|hand)\./,
    (at) => gacha((art) => art.drawPicture(at)),
  ],
  [/^dynamic\/slingshot\//, (at) => slingshot((art) => art.slingshotPicture(at))],
  [/\/ui\/huoshop\//, (at) => shops((art) => art.towerPicture(at))],
  [/\/VQArtifact\/(shelf|table)/, (at) => antiques((art) => art.antiquePicture(at))],
  [/\/VQHorcrux\//, (at) => souls((art) => art.soulPicture(at))],
  [/^dynamic\/ui\/lantern\//, (at) => connecting((art) => art.lanternPicture(at))],
  [/^dynamic\/ui\/lock\//, (at) => connecting((art) => art.lockPicture(at))],
  [/^dynamic\/ui\/collection\//, (at) => collection((art) => art.collectionPicture(at))],
  [/^dynamic\/loong\//, (at) => collection((art) => art.veinPicture(at))],
  [/^dynamic\/ui\/idol\//, (at) => collection((art) => art.idolPicture(at))],
  [/\/VQSlotExplore\/pot\./, () => treasurePot((art) => art.potPicture())],
  [/^ui:\/\/VQCommon\/zi_extra$/, () => signs((art) => art.signPicture("giftPack"))],
  [
    /^dynamic\/ui\/VQTeam\/\p{Script=Han}/u,
    (at) => icons((art) => art.icon({ ...at, folders: ["card"] })),
  ],
  [/\/land-[a-z]+\.png$/, (at) => places((art) => art.landBehindGate(at))],
  [/^dynamic\/ui\/team\/terrace-/, (at) => team((art) => art.terracePicture(at))],
  [/^dynamic\/ui\/team\/(roads|card)-/, (at) => team((art) => art.runPicture(at))],
  [/^dynamic\/ui\/team\/(lamp-\d|gate)\./, (at) => team((art) => art.gatePicture(at))],
  [/^dynamic\/ui\/ladder\/grade/, (at) => ladder((art) => art.gradePicture(at))],
  [/^dynamic\/ui\/bounty\/poster/, (at) => bounties((art) => art.posterPicture(at))],
  [/\/VQActivitySanRiLianChongView\/day/, (at) => ornaments((art) => art.dayBand(at))],
  [/^dynamic\/ui\/VQtravel\//, (at) => travel((art) => art.travelPicture(at))],
  [/\/VQdropIcon\/235\./, () => travel((art) => art.detourPicture())],
  [/^ui:\/\/VQTravel\//, (at) => travel((art) => art.boardPicture(at))],
  [/\/PetTowerRes\//, (at) => petTower((art) => art.towerPicture(at))],
  [/MythicalAnimals\w+Res\/|AnimalsBloodBg\./, (at) => beast((art) => art.beastPicture(at))],
  [/\/(petTalent(Pre)?Bg|VQPetBg\/descBg)/, (at) => petTalents((art) => art.growthGround(at))],
  [/\/qualitysign_/, (at) => ornaments((art) => art.qualitySign(at))],
  [
    /\/VQiconQualityBg\/|\/item_quality_bg_|\/petquaRect/,
    (at) => ornaments((art) => art.qualityFrame(at)),
  ],
  [/\/VQplayer\/title\/|\/VQMonsterTitle\//, (at) => ornaments((art) => art.title(at))],
  [/\/VQMap\/.*\/name\.png$/, (at) => ornaments((art) => art.landName(at))],
  [/^dynamic\/icon\/VQgambleStone\/[^/]+$/, (at) => rawStones((art) => art.stonePicture(at))],
  [/\/gambleStone\/benches\./, () => rawStones((art) => art.benchesPicture())],
  [/\/gambleStone\/bench\./, () => rawStones((art) => art.benchPicture())],
  [/\/gambleStone\/curtain\./, () => rawStones((art) => art.curtainPicture())],
  [/\/opentime\//, (at) => ornaments((art) => art.openingTime(at))],
  [/^dynamic\/tutorial\//, (at) => tutorials((art) => art.tutorialPicture(at))],
  [/\/wonder_pi\./, (at) => places((art) => art.background({ ...at, name: "view-sky" }))],
  [/\/wonder_title\./, (at) => ornaments((art) => art.title({ ...at, name: "探宝团奇观" }))],
  [/\/name_wonder\./, (at) => ornaments((art) => art.title({ ...at, name: "众人添砖" }))],
  [/^dynamic\/worldMap\//, (at) => worldMap((art) => art.worldMapPicture(at))],
  [
    /\/img_evtTipBg\./,
    (at) => worldMap((art) => art.worldMapPicture({ ...at, name: "banner_bamboo" })),
  ],
  [/\/bg_vqOkr\./, (at) => places((art) => art.background({ ...at, name: "view-tomb" }))],
  [/\/legend_player_male$/, () => people((art) => art.heroHead("探宝少年"))],
  [/\/legend_player_female$/, () => people((art) => art.heroHead("探宝姑娘"))],
  [/^dynamic\/part\//, (at) => ornaments((art) => art.namedPart(at))],
  [/^dynamic\/room\//, (at) => rooms((art) => art.roomPicture(at))],
  [/^light\//, (at) => rooms((art) => art.lightPicture(at))],
  [/^dynamic\/sign\//, (at) => firstSign(at.name) ?? signs((art) => art.signPicture(at.name))],
  // The small pictures on the way to the main screen, so that it does without `icons`.
  [/\/head\/探宝(少年|姑娘)\./, (at) => people((art) => art.heroHead(at.name))],
  [/^ui:\/\/VQCommon\/(玉币|金币|体力)$/, (at) => signs((art) => art.signPicture(at.name))],
  [/\/VQRank\/podium\./, () => places((art) => art.podiumPicture())],
  [/^ui:\/\/VQRanking\//, (at) => signs((art) => art.rankingSign(at.name))],
  [/\/taskTypeIcon\//, (at) => signs((art) => art.signPicture(at.name))],
  [/\/adventureTaskIcon$/, () => signs((art) => art.signPicture("tasks"))],
  [/\/monthcard\/icon\./, () => signs((art) => art.signPicture("monthlyCard"))],
  [/^dynamic\/weapon\//, (at) => people((art) => art.heldWeapon(at.name))],
  [/^dynamic\/figure\/dog\./, () => people((art) => art.standingDog())],
  [/\/pushgiftpackbg[_.]/, (at) => scroll((art) => art.openScroll(at.name))],
  [/\/VQLevel\/landing_/, (at) => stairway((art) => art.landingPicture(at))],
  [/\/VQLevel\/view-/, (at) => places((art) => art.skyline(at))],
  [/\/bigWorld\/list\/bg_/, (at) => worldMap((art) => art.landCard(at))],
  [/\/VQAfkIcon\/what\./, () => signs((art) => art.signPicture("question"))],
  [/\/pagoda\./, () => pagoda((art) => art.silentTower())],
  [/\/jijingzhigubg/, (at) => places((art) => art.background({ ...at, name: "view-snow" }))],
  [/\/blackMask\./, () => blackMask((art) => art.blackMask())],
  [LAND_NAMES, (at) => places((art) => art.background({ ...at, name: `view-${at.name}` }))],
  [PLACE_NAMES, (at) => places((art) => art.background(at))],
  [BACKGROUNDS, (at) => places((art) => art.background(at))],
  [
    /\/VQdropIcon\/\p{Script=Han}/u,
    (at) =>
      whenHere(
        items((art) => art.knownItem(at)),
        (item) => item ?? icons((art) => art.icon(at)),
      ),
  ],
  [/./, (at) => icons((art) => art.icon(at))],
];

/**
 * Exact names come first and whole folders later. "/dz_m_zazhuan", for one, would also fit the
 * general "/dz_" pattern near the end. A dog place address containing "baoxiang" is kept out of
 * the `figure` route by the lookahead, unless another part of that pattern matches. In the
 * monster, boss and pet folders, a Chinese character in the last path segment leads to
 * `creatures`; other names there go on to `thing`.
 */
const puppets: Route<Puppet>[] = [
  [/\/gambleStone\/stone$/, () => rawStones((art) => art.stonePuppet())],
  [/\/dz_m_(yuanxiao)?zazhuan$/, () => mines((art) => art.pickPuppet())],
  [/\/uieffect\/huoshop\//, () => shops((art) => art.scrollPuppet())],
  [/\/fate\/tx_fengshuiluopan/, () => fate((art) => art.compassPuppet())],
  [/\/horcrux\/dz_hunqi$/, () => souls((art) => art.vesselPuppet())],
  [/\/altar\/moonCandle$/, (at) => sacrifice((art) => art.drawPuppet(at))],
  [/\/gacha\/(burner|vase)$/, (at) => gacha((art) => art.drawPuppet(at))],
  [/\/uieffect\/slg\//, (at) => effects((art) => art.effectPuppet(at))],
  [/\/puzzle\/box_\d$/, (at) => connecting((art) => art.antiqueBoxPuppet(at))],
  [/^dynamic\/skin\/furniture\//, (at) => furniture((art) => art.furniturePuppet(at))],
  [/\/trial\/vaultDoor$/, () => trialDoor((art) => art.vaultDoorPuppet())],
  [/\/dz_a_liuhebaoxiang$/, () => trapVault((art) => art.sixBoxPuppet())],
  [/\/chest\/tombChest$/, () => tomb((art) => art.tombChestPuppet())],
  [/\/dz_sideFB_box$/, () => sideTower((art) => art.finalBoxPuppet())],
  [/\/(jubaopen|boom)\/dz_ui_jubaopen$/, () => idle((art) => art.bowlPuppet())],
  [/\/dz_ui_baozijiangli$/, () => idle((art) => art.steamerPuppet())],
  [/\/dz_npc_laobanniang$/, () => figure(parseAddress("dynamic/skin/person/老板娘"))],
  [
    FESTIVAL_HOSTS,
    ({ path }) =>
      figure(parseAddress(`dynamic/skin/person/${hosts[FESTIVAL_HOSTS.exec(path)![1]!]}`)),
  ],
  [/\/dz_a_zhangpengjiasu$/, () => idle((art) => art.speedUpPuppet())],
  [/\/dz_ui_dixiadongfu02$/, () => earthCrack((art) => art.doorPuppet())],
  [/^dynamic\/camp\//, (at) => camp((art) => art.campPuppet(at))],
  [/\/uieffect\/material\//, (at) => camp((art) => art.materialPuppet(at))],
  [/\/tx_ChuXianXiaLuo/, (at) => petTalents((art) => art.iconDrop(at))],
  [/\/tx_p_\d_aura_/, (at) => effects((art) => art.effectPuppet(at))],
  [/\/combatVFX\/[a-z]+_[^/]+$/, (at) => battle((art) => art.combatEffectPuppet(at))],
  [/^map\/tiles\//, (at) => rooms((art) => art.tilePuppet(at))],
  [/\/(hero|person|wing|dog)\/|gouzi$|\/VQDogPlace\/SK\/(?!.*baoxiang)|xiaogou$/, figure],
  [
    /\/(monster|boss|pet)\/.*\p{Script=Han}[^/]*$/u,
    (at) => creatures((art) => art.creaturePuppet(at)),
  ],
  [/\/(monster|boss|pet|prop|item|chest|best|tent)\//, thing],
  [/^dynamic\/(skin|slg)\/|\/dz_|\/fuyuan\/(fox|snake|weasel|pig)$/, thing],
  [/./, (at) => effects((art) => art.effectPuppet(at))],
];

/**
 * A function declaration on purpose of order: the table above names it directly while being built,
 * which works because declarations are hoisted. A const arrow function here would throw at that
 * point. The same holds for `thing`.
 */
function figure(address: Address): Soon<Puppet> {
  return people((art) => art.personPuppet(address));
}

function thing(address: Address): Soon<Puppet> {
  return skins((art) => art.skinPuppet(address));
}

/**
 * Serves both tables; the type parameter carries through whether pictures or puppets come back.
 * The result may already be there or may still be loading, as `Soon` allows.
 */
function follow<T>(routes: Route<T>[], url: string): Soon<T | undefined> {
  const address = parseAddress(url);
  // Patterns are tested against the parsed path, not the raw url. Both tables end in a pattern
  // that needs just one character, so the optional call matters only for a path without any.
  return matching(address.path, routes)?.(address);
}

/** Draws what stands behind every address for which no file is published. */
export const artPainter: Painter = {
  picture: (url) => follow(pictures, url),
  puppet: (url) => follow(puppets, url),
  // The empty callbacks load the modules and draw nothing. `Promise.all` rejects as soon as one of
  // the loads fails, so the caller has to expect that.
  prepareFigures: () =>
    Promise.all([
      ...[people, skins].map((art) => art(() => {})),
      creatures((art) => art.fetchAll()),
    ]),
};

/** What the main screen draws with, beyond the login's art. */
export const prefetchFirstArt = (): Promise<unknown> =>
  Promise.all([
    ...[blackMask, items, ornaments, people, rooms, signs].map((art) => art(() => {})),
    creatures((art) => art.fetchCreatures()),
  ]);

/** What a fight draws with, beyond its figures, and the places behind the windows. */
export const prefetchBattleArt = (): Promise<unknown> =>
  Promise.all([battle, effects, icons, places].map((art) => art(() => {})));

/** Called once, before the first screen. */
export function installArt(): void {
  // Pictures and puppets go through the painter from here on. For sound, an address in the
  // manifest resolves to its file; any other gets a function that imports the sound module when
  // called and hands the signal on to `computeSound`.
  setPainter(artPainter);
  // All sound is computed, unless a file takes its place.
  sound.source = (url) =>
    manifest.has(url)
      ? manifest.resolve(url)
      : async (signal) => (await import("./sounds")).computeSound(url, signal);
}
