/*
 * Builds a fixed sample player from the constants below, by the same functions that serve real
 * play where there are any, and by writing the record directly elsewhere. `makeSeasoned` first
 * sets his role and place in the story, then empties bag and purse and grants the stock. Artifacts
 * and cabinet follow, since they work on pieces which that grant has put into the bag. Tasks,
 * power and the judging of tasks by the record come last, because they rest on all the rest.
 */
import { CustomIndexEm, CustomKey, ServerCounter } from "../../client/message/enums";
import { BagDataGS2C } from "../../client/message/game/BagMsg";
import {
  CollectionDeckData,
  CollectionPresetMsg,
  CollectionTalent,
  CollectionUserData,
} from "../../client/message/game/CollectionMsg";
import { CurrencyData } from "../../client/message/game/CurrencyData";
import { OneTitleData } from "../../client/message/game/TitleMsg";
import { DeputyPos } from "../../client/message/game/UserDeputyData";
import { resonanceOf } from "../../client/src/module/VQEquip/rules/refine";
import { meetPieces, nextSlot, unlockCell } from "../../client/src/module/VQCollection/rules";
import { suitOf } from "../../client/src/module/VQCultivation/rules";
import type { ItemPair, Pair } from "../../client/src/tbl";
import { SECONDS_PER_DAY } from "../../client/src/utils/calendar";
import type { Player } from "../Player";
import { createRole, standAt } from "./beginner";
import { furnishDeck, identifyPiece, settleCollectibles } from "./collectibles";
import { setCustomData } from "./customData";
import { newEquip, newPet } from "./finds";
import { openEarnedFunctions } from "./functions";
import { grant } from "./inventory";
import { standInLine } from "./pets";
import { refreshPower } from "./power";
import { shelveArtifacts } from "./shelf";
import { count, giveMainTask, giveTitleTasks, refreshTasks } from "./tasks";

/**
 * Created 8 days before now, he is on his ninth day.
 */
const DAYS_PLAYED = 8;
/** He stands in 借火渡, the first chapter of the fourth land. */
const CHAPTER = { id: 20, pointsCleared: 12 };
const FOUND_INTEGRITY = 62;
const MAIN_TASK = 1097;
const MAIN_LEVELS_CLEARED = 40;
const TITLE = { worn: 301, owned: [301, 302] };

/** By slot: the piece and its refine level. */
const WORN: Pair[] = [
  [403150, 28],
  [403240, 27],
  [403340, 27],
  [403430, 26],
  [403540, 27],
  [403640, 28],
  [403730, 25],
  [403840, 26],
];
/** The hero has slot 1. Then by slot: the pet and its level. */
const LINEUP: Pair[] = [
  [20104, 30],
  [10404, 30],
  [10304, 29],
  [30104, 28],
  [20203, 27],
];

/** Attack, defence and life. */
const CULTIVATED = [23, 22, 23];

/**
 * Keys that are names are currencies, and numbers are items. Item 101 is the experience that
 * `book` watches for, so granting this also marks his growth as due.
 */
const STOCK: ItemPair[] = [
  ["GOLD", 1280],
  ["MONEY", 186_400],
  ["POWER", 96],
  ["ACTIVE", 30],
  ["WBB", 140],
  ["CAVEGOLD", 85],
  ["DRAGON", 24],
  ["STORYEXP", 10],
  ["WEEKEXP", 20],
  [101, 2150],
  [102, 6],
  [104, 2],
  [105, 5],
  [106, 18],
  [110, 1],
  [112, 14],
  [113, 3],
  [201, 12],
  [202, 4],
  [205, 5],
  [208, 2],
  [230, 640],
  [232, 380],
  [235, 120],
  [236, 60],
  [239, 210],
  [301, 3],
  [303, 1],
  [321, 1],
  [401, 240],
  [402, 9],
  [403, 35],
  [404, 6],
  [411, 120],
  [412, 26],
  [421, 14],
  [431, 40],
  [501, 520],
  [502, 46],
  [503, 7],
  [604, 22],
  [651, 4],
  [652, 46],
  [631, 30],
  [701, 12],
  [702, 4],
  [751, 6],
  [3510, 24],
  [6101, 5],
  [6102, 1],
  [6201, 4],
  [6301, 3],
  // In the bag: a few pieces that beat the worn ones, and more that do not.
  [404430, 1],
  [403750, 1],
  [403130, 2],
  [403220, 1],
  [403320, 2],
  [402540, 1],
  [403620, 1],
  [402830, 1],
  [403830, 1],
  [503330, 1],
  [503430, 1],
  [502520, 1],
  [10101, 3],
  [10202, 1],
  [20301, 2],
  [30202, 1],
  [30301, 2],
  [19901, 4],
  [29901, 2],
  [39901, 3],
  [3001, 1],
  [3002, 1],
  [3003, 1],
  [4011, 1],
  [4012, 1],
  [4013, 1],
  [5001, 1],
];

/** His collectibles: the cabinet has 34 of its cells open, and holds these. */
const DECK = {
  stage: 4,
  cells: 34,
  /** Seconds until the next cell is ready. */
  wait: 2700,
  places: [
    [621032, 0, 0],
    [612032, 2, 0],
    [601051, 4, 0],
    [617032, 2, 2],
    [613042, 0, 3],
    [607041, 1, 3],
    [610032, 1, 4],
    [615031, 3, 3],
    [605042, 4, 3],
  ] as [variant: number, x: number, y: number][],
  talents: [
    [111, 5],
    [121, 3],
    [122, 2],
  ] as Pair[],
};
/** They came today: two of them still lie under their dust. */
const NEW_PIECES: ItemPair[] = [
  [601032, 1],
  [608033, 1],
  [609043, 1],
  [616053, 1],
  [612031, 1],
];

/**
 * These run through `count`, so they also enter the week's totals and the achievements.
 */
const DONE_TODAY: [ServerCounter, number][] = [
  [ServerCounter.Explorations, 30],
  [ServerCounter.MonstersBeaten, 14],
  [ServerCounter.IdleClaims, 1],
  [ServerCounter.PetLevels, 2],
  [ServerCounter.DailyTasksDone, 2],
];
/** "来了就好", whose activeness is in the stock. */
const CLAIMED_TODAY = [101];

/** He has had his cabinet for a week. */
function layOut(player: Player): void {
  const { data, server } = player;
  data.collectionDeckData = new CollectionDeckData();
  data.collectionUserData = new CollectionUserData();
  furnishDeck(player);
  const deck = data.collectionDeckData;
  deck.stage = DECK.stage;
  // `nextSlot` is asked anew after each unlocking. The cell numbered 34 is still opened; the loop
  // ends at a higher number or when no slot is left.
  for (let slot = nextSlot(deck); slot && slot.slotNum <= DECK.cells; slot = nextSlot(deck))
    unlockCell(deck, slot);
  // The next cell is ready 45 minutes from the server's present time.
  deck.openTime = server.now + DECK.wait;
  const laid = DECK.places.map(([variant]) => variant);
  // None of `NEW_PIECES` shares a variant with the places, so those are not identified here.
  for (const piece of data.bagData.collectionArr)
    if (laid.includes(piece.cfgId)) identifyPiece(player, piece);
  // There must be a first preset group by now, or the assignment would throw.
  const [group] = data.collectionUserData.presetArr;
  // The preset refers to pieces by their id in the bag. A variant that had not been granted before
  // would leave its id undefined.
  group.presetArr = DECK.places.map(([cfgId, pos_x, pos_y]) =>
    CollectionPresetMsg.with({
      id: data.bagData.collectionArr.find((piece) => piece.cfgId === cfgId)?.id,
      pos_x,
      pos_y,
    }),
  );
  data.collectionUserData.talentArr = DECK.talents.map(([talentId, level]) =>
    CollectionTalent.with({ talentId, level }),
  );
  // Takes in the whole bag, so the new pieces are met too, not only those on display.
  meetPieces(data.collectionUserData.libraryData, data.bagData.collectionArr);
  settleCollectibles(player);
}

/** The sample player: level 30 on his ninth day. What he had before is replaced. */
export function makeSeasoned(player: Player, now: number): void {
  const { data } = player;
  // `giveTitleTasks` below chooses the tasks by `cLv`, so it has to be set before.
  Object.assign(data, { nickname: "灯下客", shipGrade: 30, cLv: 10, curTitle: TITLE.worn });
  createRole(player, now - DAYS_PLAYED * SECONDS_PER_DAY);
  // Nobody may be older than his server. One that opened later than his creation is moved back to
  // it; an earlier opening stays.
  data.svrOpenTime = Math.min(data.svrOpenTime, data.createtime);
  data.titleData.oneArr = TITLE.owned.map((cfgId) => OneTitleData.with({ cfgId }));
  standAt(player, CHAPTER.id, CHAPTER.pointsCleared);
  Object.assign(data.playerData, {
    censhu: MAIN_LEVELS_CLEARED,
    mainLevelOverId: MAIN_LEVELS_CLEARED,
    mainLevelId: MAIN_LEVELS_CLEARED + 1,
  });

  // Only the four sizes of the bag survive. All else in it is dropped, so making him twice does
  // not double his stock.
  const { equBagCount, depEquCount, deputyBagCount, collectionCount } = data.bagData;
  data.bagData = BagDataGS2C.with({
    equBagCount,
    depEquCount,
    deputyBagCount,
    collectionCount,
  });
  data.currency = new CurrencyData();
  // `grant` does not ask for room, so the whole list enters whatever the sizes kept above.
  grant(player, STOCK);
  // One piece for each place in the cabinet, which `layOut` then looks up, besides the new ones.
  grant(player, [...DECK.places.map(([variant]): ItemPair => [variant, 1]), ...NEW_PIECES]);
  shelveArtifacts(player, () => ({ score: FOUND_INTEGRITY }));
  layOut(player);
  // Worn pieces are made here and do not come out of the bag. The order of `WORN` is that of the
  // slots, so its first entry goes to index 0.
  WORN.forEach(([cfgId, level], at) =>
    Object.assign(data.equipData.equipPosArr[at], { equArr: [newEquip(player, cfgId)], level }),
  );
  // Reads the refine levels just written, so it must follow them.
  data.equipData.refineSuitId = resonanceOf(data.equipData.equipPosArr);
  // A copy, so that raising a value on this player cannot change the constant for the next one
  // made.
  data.shipLvArr = [...CULTIVATED];
  data.shipLvSuit = suitOf(CULTIVATED);
  // The hero holds slot 1, so the pet at index 0 gets slot 2 and the fifth gets slot 6.
  standInLine(
    player,
    LINEUP.map(([cfgId, lv], at) =>
      DeputyPos.with({ idx: at + 2, deputy: newPet(player, cfgId, lv) }),
    ),
  );

  giveMainTask(player, MAIN_TASK);
  giveTitleTasks(player);
  // Only after the tasks are given: a running task of type `Count` gains just from deeds counted
  // while it runs.
  for (const [counter, amount] of DONE_TODAY) count(player, counter, amount);
  // Written directly and not claimed, since `STOCK` already holds what the claim gave; a claim
  // would pay it twice.
  data.activeData.idArr = [...CLAIMED_TODAY];
  setCustomData(player, CustomIndexEm.Tessel, CustomKey.noviceGuideStepId, -1);
  openEarnedFunctions(player, now);
  // Worn pieces, lineup and growth lines must all stand by now, as the power is worked out from
  // the record.
  refreshPower(player);
  // `giveMainTask` starts at 0, so tasks that the finished record already meets become claimable
  // only here.
  refreshTasks(player);
}
