/*
 * Wires the pet tower into a server: fights, shop, weekly ranking, the end of runs at midnight and
 * the player's commands. The handlers check requests and leave changes of lineup, cards and
 * storeys to `./run`, while reward claims are settled here against `layerMax` and `rewardLayer`.
 * Players are ranked by the highest storey noted for the week, residents by a storey worked out
 * from their combat power.
 */
import { eCmdType, toJson } from "../../../client/message/commands";
import { eRankType, FunctionOpenType } from "../../../client/message/enums";
import { NO_CARD } from "../../../client/src/module/VQPetTower/rules";
import {
  PetTowerRewardTbl,
  PetTowerSettingTbl as Settings,
  PetTowerTbl,
  PetTowerTreasureTbl,
} from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { grant, hasEarnedFunction, requireFunction } from "../../players";
import { Refused, refuse } from "../../refuse";
import { distinctIn, wholeNumber } from "../../requests";
import { resetTime } from "../../resetTime";
import { onHeir } from "../pets/heirs";
import { hasComeToIt, keennessIn, onRanking, settleRanking } from "../rankings";
import { towerFights } from "./fights";
import {
  beginWeek,
  endRunIfDue,
  passEasyStoreys,
  passRunOn,
  sendTower,
  setPets,
  takeCard,
  towerOf,
  weekOf,
} from "./run";
import { towerShop } from "./shop";

export { clearStorey, climbTo, towerOf } from "./run";

/** The week's places are paid on Monday morning. */
const [RANKING_MAIL, MONDAY] = [4200, 1];
/** Only the keener residents have got as far as they could. */
const RESIDENTS = { least: 0.6, most: 1.5 };

/** The pet tower: the lineup, the cards, the first-time rewards. A run lasts until midnight. */
export function petTower(server: GameServer): void {
  towerFights(server);
  towerShop(server);
  onRanking(server, eRankType.petTower, (player) =>
    player.isResident ? residentStorey(player) : weekOf(player).highest,
  );
  server.schedule.weekly("petTowerWeek", MONDAY, resetTime(), () => {
    settleRanking(server, eRankType.petTower, {
      mail: RANKING_MAIL,
      // The mail's values are the storey first, then the place.
      values: (place, storey) => [storey, place],
    });
    // Must follow the settlement, since it overwrites the `highest` by which players are ranked. A
    // run still open at layer 8 starts the new week with 7.
    server.players.forEach(beginWeek);
  });
  onHeir(server, passRunOn);
  server.onEnter(sendTower);
  server.onWake((player) => endRunIfDue(player, server.now));
  // `endRunIfDue` moves its day mark on when it ends a run, so the repeated calls find nothing to
  // do until the day changes again.
  server.onSecond(() => {
    for (const player of server.online) endRunIfDue(player, server.now);
  });

  server.onCommand(eCmdType.petTowerSet, (player, _, [petIds]) => {
    requireFunction(player, FunctionOpenType.PetTower, server.now);
    const tower = towerOf(player);
    if (tower.start) refuse("挑战已开始，不能换阵");
    const ids = distinctIn(petIds);
    wholeNumber(ids.length, 0, Settings.onbattle);
    setPets(player, ids);
    // Needs the new lineup, whose power decides which storeys are easy. It does not set `start`,
    // so the pets can still be changed afterwards.
    passEasyStoreys(player);
    return { texts: [toJson(tower.pets), toJson(tower.petProp)] };
  });

  server.onCommand(eCmdType.petTowerTreasure, (player, [layer, choice]) => {
    const tower = towerOf(player);
    const offer = tower.selCards[layer] ?? refuse(Refused.Outdated);
    // `takeCard` refuses a card that would be of no use. The offer is then still there, and the
    // player can pick another or decline.
    if (choice !== NO_CARD)
      takeCard(player, PetTowerTreasureTbl.getCfg(offer[choice - 1]) ?? refuse(Refused.BadRequest));
    delete tower.selCards[layer];
    return { texts: [toJson(tower.selCards), toJson(tower.cards), toJson(tower.petProp)] };
  });

  server.onCommand(eCmdType.petTowerReward, (player, [layer]) => {
    const tower = towerOf(player);
    if (wholeNumber(layer, 1) > tower.layerMax) refuse(Refused.ConditionUnmet);
    if (layer <= tower.rewardLayer) refuse(Refused.AlreadyClaimed);
    // Skipped milestones are paid along with the one asked for, so claiming 20 straight after 5
    // also pays a row at 10.
    const due = PetTowerRewardTbl.getAllCfg().filter(
      ({ storey }) => storey > tower.rewardLayer && storey <= layer,
    );
    tower.rewardLayer = layer;
    player.send(
      grant(
        player,
        due.flatMap(({ reward }) => reward),
      ),
    );
    return { numbers: [layer] };
  });
}

/**
 * Gives 0 until the resident has earned the tower and come to it. The count of storeys within his
 * power serves as the storey number, scaled by keenness: 50 storeys at keenness 0.25 give a share
 * of 0.825 and storey 41. From a keenness of about 0.45 the share is capped at 1, so he never
 * passes what his power allows.
 */
function residentStorey(resident: Player): number {
  if (!hasEarnedFunction(resident, FunctionOpenType.PetTower, resident.server.now)) return 0;
  if (!hasComeToIt(resident, eRankType.petTower)) return 0;
  const { combatPower } = resident.seen;
  const storeys = PetTowerTbl.getAllCfg().filter((row) => row.storeyneedpower <= combatPower);
  const { least, most } = RESIDENTS;
  const share = least + (most - least) * keennessIn(resident, eRankType.petTower);
  return Math.floor(storeys.length * Math.min(share, 1));
}
