/** How the bosses of the first evening go for players who take what is offered, by the server's rules. */
import { eCmdType } from "../client/message/commands";
import { SetFormationC2GS } from "../client/message/game/FormationMsg";
import { LotteryMsg } from "../client/message/game/TreasureHuntMsg";
import { DeputyLevelUpC2GS } from "../client/message/game/UserDeputyData";
import { EquipPutonC2GS } from "../client/message/game/UserEquipMsg";
import { HERO_ID } from "../client/message/lineup";
import { VQ_Battle_Msg } from "../client/message/vq/VQExploreChapterGS2C";
import { pieceScore } from "../client/src/module/VQEquip/rules/score";
import { RefineAction } from "../client/src/module/VQEquip/rules/refine";
import { BuyType, DrawKind, DrawPool } from "../client/src/module/VQGacha/rules";
import { VQExploreChapterTbl, VQMainLevelTbl, VQPetTbl, VQTaskTbl } from "../client/src/tbl";
import { createGameServer } from "../server";
import { againstLevel, computeFight } from "../server/features/fights";
import { setUpPlayer } from "../server/features/development";
import { grant, openEarnedFunctions } from "../server/player";
import { standAt } from "../server/player/beginner";
import type { Player } from "../server/Player";
import { report } from "./report";

const PLAYERS = Number(process.env.PLAYERS ?? 200);
const CHAPTERS = [2, 4, 6];
const POINTS_BETWEEN_CARE = 5;
const FIRST_DRAWS_AT = 4016;
const DRAWN = 10;
const MAIN_TASK = 1;
const [FOX, TICKET] = [10301, 201];
const FOX_COMES_AT = 2006;
/** The first boss is made for who only follows the guide: whoever also takes the offers always wins. */
const BOSSES = [
  { level: 100_031, fewestWins: 70, mostWins: 100 },
  { level: 100_051, fewestWins: 70, mostWins: 95 },
  { level: 100_071, fewestWins: 70, mostWins: 95 },
];

const server = createGameServer({ development: true });
const handlers = server as unknown as {
  records: Map<unknown, (player: Player, record: unknown) => void>;
  commands: Map<number, (player: Player, numbers: number[], texts: string[]) => unknown>;
  answeredHooks: ((player: Player) => void)[];
};

let lastRefusal: unknown;

/** A request that is refused changes nothing. */
function tries(request: () => unknown): boolean {
  try {
    request();
    return true;
  } catch (refusal) {
    lastRefusal = refusal;
    return false;
  }
}

const send = <R extends object>(player: Player, record: R): boolean =>
  tries(() => {
    handlers.records.get(record.constructor)?.(player, record);
    for (const hook of handlers.answeredHooks) hook(player);
  });

/** Wears the best pieces, fills the lineup, and raises pets and slots as far as it goes. */
function takeCare(player: Player): void {
  const { data } = player;
  for (const slot of data.equipData.equipPosArr) {
    const score = (piece: (typeof slot.equArr)[number]) => pieceScore(piece, data.shipGrade);
    const [best] = data.bagData.equipArr
      .filter(({ pos }) => pos === slot.idx)
      .sort((a, b) => score(b) - score(a));
    const worn = slot.equArr.at(0);
    if (best && (!worn || score(best) > score(worn)))
      send(player, EquipPutonC2GS.with({ idx: slot.idx, equipId: best.id }));
  }
  const quality = (cfgId: number) => VQPetTbl.getCfg(cfgId)?.quality ?? 0;
  const pets = [
    ...data.deputyData.deputyPosArr.map(({ deputy }) => deputy),
    ...data.bagData.deputyBagData.deputyArr,
  ].sort((a, b) => quality(b.cfgId) - quality(a.cfgId) || b.lv - a.lv);
  const breeds = new Set<number>();
  const chosen = pets.filter(({ cfgId }) => !breeds.has(cfgId) && breeds.add(cfgId));
  for (let count = Math.min(5, chosen.length); count > 0; count--) {
    const deputyId = [HERO_ID, ...chosen.slice(0, count).map(({ id }) => id)];
    const formation = { formation_type: 1, idx: deputyId.map((_, at) => at + 1), deputyId };
    const request = new SetFormationC2GS();
    Object.assign(request.formation, formation);
    if (send(player, request)) break;
  }
  for (let raised = true; raised;) {
    raised = false;
    for (const { deputy } of data.deputyData.deputyPosArr)
      if (send(player, DeputyLevelUpC2GS.with({ depId: deputy.id, curLv: deputy.lv, count: 1 })))
        raised = true;
  }
  tries(() => handlers.commands.get(eCmdType.EquipRefine)?.(player, [RefineAction.All], []));
}

/** All points of a chapter, with the main tasks that they end. */
function walk(player: Player, chapterId: number): void {
  const total = VQExploreChapterTbl.getCfg(chapterId)?.total ?? 0;
  for (let point = 1; point <= total; point++) {
    const event = chapterId * 1000 + point;
    if (!send(player, VQ_Battle_Msg.with({ battle: event, isWin: true })))
      throw new Error(
        `point ${event} was refused with ${player.data.currency.POWER} stamina: ${lastRefusal}`,
      );
    openEarnedFunctions(player, server.now);
    for (const task of VQTaskTbl.getAllCfg())
      if (task.task_type === MAIN_TASK && task.param1 === event) grant(player, task.reward);
    if (event === FOX_COMES_AT) grant(player, [[FOX, 1]]);
    if (event === FIRST_DRAWS_AT) {
      grant(player, [[TICKET, DRAWN]]);
      const ten = { type: DrawKind.Pool, cfgId: DrawPool.Pet, val1: BuyType.Cost1, count: DRAWN };
      if (!send(player, LotteryMsg.with(ten))) throw new Error(`no ten draws: ${lastRefusal}`);
    }
    if (point % POINTS_BETWEEN_CARE === 0) takeCare(player);
  }
}

const wins = BOSSES.map(() => 0);
const powers = BOSSES.map((): number[] => []);
for (let seed = 1; seed <= PLAYERS; seed++) {
  const player = setUpPlayer(server, { account: `evening${seed}`, sample: "created" });
  for (const [at, { level }] of BOSSES.entries()) {
    if (at > 0) {
      player.data.cLv = at + 1;
      standAt(player, CHAPTERS[at], 0);
      openEarnedFunctions(player, server.now);
    }
    walk(player, CHAPTERS[at]);
    takeCare(player);
    powers[at].push(player.data.combatPower);
    if (computeFight(againstLevel(player, level), seed).isWin) wins[at]++;
    grant(player, VQMainLevelTbl.getCfg(level)?.reward);
  }
}
for (const [at, { fewestWins, mostWins }] of BOSSES.entries()) {
  const median = powers[at].sort((a, b) => a - b)[Math.floor(PLAYERS / 2)];
  const share = (100 * wins[at]) / PLAYERS;
  report(`power before boss ${at + 1}, median`, median, "");
  report(`first tries won against boss ${at + 1}`, share, "%", mostWins);
  report(`first tries lost against boss ${at + 1}`, 100 - share, "%", 100 - fewestWins);
}
process.exit();
