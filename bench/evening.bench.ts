/** How the bosses of the first evening go for players who take what is offered, by the server's rules. */
import { eCmdType } from "../client/message/commands";
import { ExploreType, squareEventEnum } from "../client/message/enums";
import { SetFormationC2GS } from "../client/message/game/FormationMsg";
import { LotteryMsg } from "../client/message/game/TreasureHuntMsg";
import { DeputyComposeC2GS, DeputyLevelUpC2GS } from "../client/message/game/UserDeputyData";
import { EquipPutonC2GS } from "../client/message/game/UserEquipMsg";
import { HERO_ID } from "../client/message/lineup";
import type { squareData } from "../client/message/vq/playModeData";
import { VQ_Battle_Msg } from "../client/message/vq/VQExploreChapterGS2C";
import { planQuickCompose } from "../client/src/module/VQPet/rules/quickCompose";
import { scoreBy } from "../client/src/module/VQEquip/rules/score";
import { RefineAction } from "../client/src/module/VQEquip/rules/refine";
import { BuyType, DrawKind, DrawPool } from "../client/src/module/VQGacha/rules";
import { VQExploreChapterTbl, VQMainLevelTbl, VQPetTbl, VQTaskTbl } from "../client/src/tbl";
import { createGameServer } from "../server";
import { againstLevel, computeFight } from "../server/features/fights";
import { setUpPlayer } from "../server/features/development";
import { grant, openEarnedFunctions } from "../server/players";
import { standAt } from "../server/players/beginner";
import type { Player } from "../server/Player";
import { extent, report } from "./report";

const PLAYERS = extent("PLAYERS", 200, 4);
/**
 * Goes by the same index as `BOSSES`: chapter 4 is walked before boss 100_051.
 */
const CHAPTERS = [2, 4, 6];
const POINTS_BETWEEN_CARE = 5;
const FIRST_DRAWS_AT = 4016;
const DRAWN = 10;
const MAIN_TASK = 1;
const [FOX, TICKET] = [10301, 201];
const FOX_COMES_AT = 2006;
const BOSSES = [100_031, 100_051, 100_071];
/**
 * The share of first tries won must lie between these. The end of the file checks it from both
 * sides, as wins of at most 95 and losses of at most 30.
 */
const [FEWEST_WINS, MOST_WINS] = [70, 95]; // percent

const server = createGameServer({ development: true });
/**
 * The server's own tables of handlers, so that requests can be made as plain calls without a
 * connection. Records are found by their class, commands by their number.
 */
const handlers = server as unknown as {
  records: Map<unknown, (player: Player, record: unknown) => void>;
  commands: Map<number, (player: Player, numbers: number[], texts: string[]) => unknown>;
  answeredHooks: ((player: Player) => void)[];
};

/**
 * `accepted` answers only yes or no; the errors thrown in `walk` take the reason from here.
 */
let lastRefusal: unknown;

/** A request that is refused changes nothing. */
function accepted(request: () => unknown): boolean {
  try {
    request();
    return true;
  } catch (refusal) {
    lastRefusal = refusal;
    return false;
  }
}

const send = <R extends object>(player: Player, record: R): boolean =>
  accepted(() => {
    // The hooks follow the handler, as part of the same request: if one throws, the request counts
    // as refused.
    handlers.records.get(record.constructor)?.(player, record);
    for (const hook of handlers.answeredHooks) hook(player);
  });

/** Wears the best pieces, fills the lineup, and raises pets and slots as far as it goes. */
function takeCare(player: Player): void {
  const { data } = player;
  for (const slot of data.equipData.equipPosArr) {
    const score = scoreBy(data, slot.idx);
    // Undefined if the bag has nothing for this slot. A piece must score strictly higher than the
    // worn one, so equal pieces are not swapped.
    const [best] = data.bagData.equipArr
      .filter(({ pos }) => pos === slot.idx)
      .sort((a, b) => score(b) - score(a));
    const worn = slot.equArr.at(0);
    if (best && (!worn || score(best) > score(worn)))
      send(player, EquipPutonC2GS.with({ idx: slot.idx, equipId: best.id }));
  }
  const quality = (cfgId: number) => VQPetTbl.getCfg(cfgId)?.quality ?? 0;
  // Those in the lineup compete with those in the bag: by quality first, then by level.
  const pets = [
    ...data.deputyData.deputyPosArr.map(({ deputy }) => deputy),
    ...data.bagData.deputyBagData.deputyArr,
  ].sort((a, b) => quality(b.cfgId) - quality(a.cfgId) || b.lv - a.lv);
  const breeds = new Set<number>();
  // One pet of each breed: 10301 and 10302 both give 103, and the one sorted first stays. `add`
  // returns the set, which is truthy, so the pet is kept and its breed noted in one go.
  const chosen = pets.filter(({ cfgId }) => {
    const breed = Math.floor(cfgId / 100);
    return !breeds.has(breed) && breeds.add(breed);
  });
  // Begins with up to five pets and leaves out the weakest until the server agrees. The hero is at
  // place 1, so two pets stand at 2 and 3.
  for (let count = Math.min(5, chosen.length); count > 0; count--) {
    const deputyId = [HERO_ID, ...chosen.slice(0, count).map(({ id }) => id)];
    const formation = { formation_type: 1, idx: deputyId.map((_, at) => at + 1), deputyId };
    const request = new SetFormationC2GS();
    Object.assign(request.formation, formation);
    if (send(player, request)) break;
  }
  // Each round offers every pet in the lineup one level, which spreads the means evenly. It ends
  // after a round in which all were refused.
  for (let raised = true; raised;) {
    raised = false;
    for (const { deputy } of data.deputyData.deputyPosArr)
      if (send(player, DeputyLevelUpC2GS.with({ depId: deputy.id, curLv: deputy.lv, count: 1 })))
        raised = true;
  }
  accepted(() => handlers.commands.get(eCmdType.EquipRefine)?.(player, [RefineAction.All], []));
}

function reachChapter(player: Player, at: number): void {
  // Chapters are counted from 0 here and from 1 in the player's data.
  player.data.cLv = at + 1;
  standAt(player, CHAPTERS[at], 0);
  openEarnedFunctions(player, server.now);
}

/** All points of a chapter, with the main tasks that they end. */
function walk(player: Player, chapterId: number, { isCareless = false } = {}): void {
  const total = VQExploreChapterTbl.getCfg(chapterId)?.total ?? 0;
  for (let point = 1; point <= total; point++) {
    // Point 16 of chapter 4 is 4016, the form in which `FOX_COMES_AT` and `FIRST_DRAWS_AT` are
    // written.
    const event = chapterId * 1000 + point;
    // The fights along the road are reported as won, not computed. A refusal ends the whole run,
    // since the figures for the bosses rest on a complete walk.
    if (!send(player, VQ_Battle_Msg.with({ battle: event, isWin: true })))
      throw new Error(
        `point ${event} was refused with ${player.data.currency.POWER} stamina: ${lastRefusal}`,
      );
    openEarnedFunctions(player, server.now);
    for (const task of VQTaskTbl.getAllCfg())
      if (task.task_type === MAIN_TASK && task.param1 === event) grant(player, task.reward);
    if (event === FOX_COMES_AT) grant(player, [[FOX, 1]]);
    if (event === FIRST_DRAWS_AT) {
      // The tickets come first, because the ten draws are paid for with them.
      grant(player, [[TICKET, DRAWN]]);
      const ten = { type: DrawKind.Pool, cfgId: DrawPool.Pet, val1: BuyType.Cost1, count: DRAWN };
      if (!send(player, LotteryMsg.with(ten))) throw new Error(`no ten draws: ${lastRefusal}`);
    }
    if (!isCareless && point % POINTS_BETWEEN_CARE === 0) takeCare(player);
  }
}

const TRIES = 3;
const ADVISED_STEPS = 10;

/** "再探几步，捡点好的": the square behind the line's last point. */
function exploreOn(player: Player): void {
  const command = (type: number, numbers: number[], texts: string[]) =>
    handlers.commands.get(type)?.(player, numbers, texts) as { texts: string[] };
  const { curExploreChapterId } = player.data.vq_exploreChapterData.exploreDic[ExploreType.explore];
  const [room] = VQExploreChapterTbl.getCfg(curExploreChapterId)?.afkExploreRoomGroup ?? [];
  let record: squareData = JSON.parse(command(eCmdType.squareData, [room], []).texts[0]);
  // Each answer brings the square's new state, from which the next step picks its event. The first
  // refusal ends the walk early.
  for (let step = 0; step < ADVISED_STEPS; step++) {
    const monster = Object.values(record.event).find(({ type }) => type !== squareEventEnum.boos);
    const isTaken = accepted(() => {
      const answer = command(eCmdType.squareEventOver, [], [monster?.guid ?? "", ""]);
      record = JSON.parse(answer.texts[1]);
    });
    if (!isTaken) return;
  }
}

/** "两只抱一抱，变大一只": the lineup eats what it can. */
function composePets(player: Player): void {
  const lineup = player.data.deputyData.deputyPosArr.map(({ deputy }) => deputy);
  // Planned once, from the pets as they are now, and sent in that order.
  const steps = planQuickCompose(lineup, player.data.bagData.deputyBagData.deputyArr);
  for (const { mainId: depId, newCfgId, materialIds: compoundDepId } of steps)
    send(player, DeputyComposeC2GS.with({ depId, newCfgId, compoundDepId }));
}

/** The day's free draw, and what the purse allows. */
function drawPets(player: Player): void {
  const draw = (val1: BuyType) =>
    send(player, LotteryMsg.with({ type: DrawKind.Pool, cfgId: DrawPool.Pet, val1, count: 1 }));
  draw(BuyType.Free);
  // Draws until the server refuses, which it does when the purse is empty.
  while (draw(BuyType.Cost2));
}

/** How many tries the boss takes of a player who follows the advice after each that is lost. */
function triesAgainst(player: Player, level: number, seed: number): number {
  // Before the second and third try the player explores, draws and composes; `takeCare` then puts
  // the gains to use.
  for (let nth = 1; nth <= TRIES; nth++) {
    if (nth > 1) {
      exploreOn(player);
      drawPets(player);
      composePets(player);
    }
    takeCare(player);
    // With 200 players, number 7 fights with the seeds 7, 207 and 407, so no two tries against a
    // boss share one.
    if (computeFight(againstLevel(player, level), seed + (nth - 1) * PLAYERS).isWin) return nth;
  }
  // One more than there are tries stands for a boss that was never beaten; the count of `never`
  // relies on it.
  return TRIES + 1;
}

const tries = BOSSES.map((): number[] => []);
const powers = BOSSES.map((): number[] => []);
for (let seed = 1; seed <= PLAYERS; seed++) {
  const player = setUpPlayer(server, { account: `evening${seed}`, sample: "created" });
  for (const [at, level] of BOSSES.entries()) {
    if (at > 0) reachChapter(player, at);
    walk(player, CHAPTERS[at]);
    // `walk` takes care only at every fifth point, so what came after the last of them is used
    // before the power is noted.
    takeCare(player);
    powers[at].push(player.data.combatPower);
    tries[at].push(triesAgainst(player, level, seed));
    // Also granted after three defeats, so that every player reaches the next boss.
    grant(player, VQMainLevelTbl.getCfg(level)?.reward);
  }
}

/** Walks the same road, but wears nothing and raises nobody. */
function carelessWins(seed: number): boolean {
  const player = setUpPlayer(server, { account: `careless${seed}`, sample: "created" });
  for (const [at, level] of BOSSES.slice(0, 2).entries()) {
    if (at > 0) reachChapter(player, at);
    walk(player, CHAPTERS[at], { isCareless: true });
    // The first boss is taken as beaten and only its reward is given; the second one decides.
    if (at > 0) return computeFight(againstLevel(player, level), seed).isWin;
    grant(player, VQMainLevelTbl.getCfg(level)?.reward);
  }
  return false;
}

let careless = 0;
for (let seed = 1; seed <= PLAYERS / 4; seed++) if (carelessWins(seed)) careless++;
report("careless players who beat boss 2", careless, "", 0);

for (const at of BOSSES.keys()) {
  // Sorted as numbers, since the default order compares texts. Of 200 values this takes the one at
  // index 100.
  const median = powers[at].sort((a, b) => a - b)[Math.floor(PLAYERS / 2)];
  const share = (100 * tries[at].filter((count) => count === 1).length) / PLAYERS;
  report(`power before boss ${at + 1}, median`, median, "");
  report(`first tries won against boss ${at + 1}`, share, "%", MOST_WINS);
  report(`first tries lost against boss ${at + 1}`, 100 - share, "%", 100 - FEWEST_WINS);
  const never = tries[at].filter((count) => count > TRIES).length;
  report(`players whom boss ${at + 1} beats ${TRIES} times`, never, "", 0);
}
// Ends the run even if something that the server started would keep the process alive.
process.exit();
