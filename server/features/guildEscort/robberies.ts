/** Who stops a car on the road fights for one of its goods. */
import { cCarryingFightInfo, type cCarryingCarInfo } from "../../../client/message/vq/unionPlaces";
import { userBaseInfo } from "../../../client/message/vq/userInfo";
import type { FightResult } from "../../../client/message/commands";
import type { InventoryAddGS2C } from "../../../client/message/game/Inventory";
import { hasMore, hasTried } from "../../../client/src/module/VQGuildEscort/rules";
import type { GameServer } from "../../GameServer";
import { guildOf } from "../../guilds";
import { drawByWeights, grant } from "../../players";
import type { Player } from "../../Player";
import { equalsOf } from "../../residents/equals";
import { againstGroup, againstPlayer, computeFight } from "../fights";
import { foeOf, wrong } from "../friends/foes";
import { shared } from "../friends/ties";
import { goodsOf, note, onRoad, yardOf } from "./cars";
import { gainPoints } from "./ranks";

/** Those who lie in wait where the road is narrow; no player is among them. */
const BORROWERS = "半路借豆腐的";
/** So often a resident looks at a real player's car and thinks of trying. */
const TEMPTED = 0.3;
/** Nobody attacks who is this much stronger than he. */
const DARING = 1.15;

interface Robbery {
  isWin: boolean;
  fight: FightResult;
  inv?: InventoryAddGS2C;
}

export const canBeRobbed = (car: cCarryingCarInfo, owner: Player): boolean =>
  hasMore(car, yardOf(owner).losses);

export function rob(robber: Player, car: cCarryingCarInfo, owner: Player): Robbery {
  const { result, isWin } = computeFight(againstPlayer(robber, owner), drawSeed(robber));
  const at = takeOne(owner, car, shared(new userBaseInfo(), robber.data), isWin);
  if (!isWin) return { isWin, fight: result };
  const row = goodsOf(car);
  gainPoints(robber, row.steal_point);
  wrong(robber, owner);
  return { isWin, fight: result, inv: grant(robber, [row.reward[at]]) };
}

/** Halfway the borrowers come out; the owner himself has to see them off. */
export function meetBorrowers(owner: Player, car: cCarryingCarInfo): void {
  const { isWin } = computeFight(againstGroup(owner, goodsOf(car).monster), drawSeed(owner));
  takeOne(owner, car, Object.assign(new userBaseInfo(), { nickname: BORROWERS }), !isWin);
}

/** Gives the index of what was at stake. */
function takeOne(owner: Player, car: cCarryingCarInfo, who: userBaseInfo, isWin: boolean): number {
  const { now } = owner.server;
  const row = goodsOf(car);
  const left = row.reward.map((_, at) => at).filter((at) => !car.carryItem.includes(at));
  const meetId = drawByWeights(
    owner.chance,
    left,
    left.map((at) => row.reward_weight[at]),
  );
  if (isWin) {
    car.carryUserList.push(who);
    car.carryItem.push(meetId);
    car.carryTime.push(now);
    yardOf(owner).losses++;
  } else {
    car.carryFailUserList.push(who);
    car.carryFailTime.push(now);
  }
  const line = Object.assign(new cCarryingFightInfo(), {
    ...{ GUID: car.GUID, cfgId: car.cfgId, time: now, win: isWin, meetId },
    user: shared(new userBaseInfo(), owner.data),
    carryUser: who,
  });
  note(yardOf(owner).logs, line);
  const robber = owner.server.findPlayer(who.username);
  if (robber) note(yardOf(robber).logs, Object.assign(new cCarryingFightInfo(), line));
  return meetId;
}

/** Residents of other guilds try their luck with the cars of real players. */
export function temptResidents(server: GameServer, tell: (owner: Player) => void): void {
  for (const [car, owner] of onRoad(server)) {
    if (owner.isResident || !canBeRobbed(car, owner) || server.chance.random() > TEMPTED) continue;
    const guild = guildOf(owner);
    const others = server.residents.filter((one) => guildOf(one) !== guild);
    const bold = equalsOf(owner, others, [1 / DARING, DARING]);
    const robber = foeOf(
      owner,
      bold.filter((one) => !hasTried(one.username, car)),
    );
    if (!robber) continue;
    rob(robber, car, owner);
    tell(owner);
  }
}

const drawSeed = ({ chance }: Player): number => chance.int(0, 2 ** 31 - 1);
