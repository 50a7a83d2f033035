/*
 * Leads a player through the tomb: tickets are given and sold, a run is begun, and its cells are
 * opened one after another until the great chest is opened, the player goes home or a fight ends
 * it. Run, highest layer and purchases are shared through tombOf with the fights, which are
 * registered here as well. A step on a cell checks it, may draw it anew, brings it to light and
 * then opens it, unless someone lives there.
 */
import { stockOf } from "../../../client/message/applyInventory";
import { eCmdType, toJson } from "../../../client/message/commands";
import {
  enumInvZ7Z8Str,
  FunctionOpenType,
  ServerCounter,
  TombCell,
} from "../../../client/message/enums";
import { cTomb } from "../../../client/message/vq/playModeData";
import {
  GO_HOME,
  isGreatChest,
  isReachable,
  isUnderWay,
} from "../../../client/src/module/VQAncientTomb/rules";
import {
  VQAncientTombExplorationTbl,
  VQAncientTombSettingTbl as Settings,
  VQItemTbl,
} from "../../../client/src/tbl";
import { dayNumber } from "../../../client/src/utils/calendar";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { buy, count, grant, hasEarnedFunction, pay, requireFunction, times } from "../../players";
import { Refused, refuse } from "../../refuse";
import { resetTime } from "../../resetTime";
import { playerState } from "../../state";
import { wholeNumber } from "../../requests";
import { onHeir } from "../pets/heirs";
import { tombFights } from "./fights";
import { layerOf, layEvents, openCell, redrawIfDue, unveil } from "./layers";
import { partyOf, passPlaceOn, runText, tombAnswer, tombOf } from "./run";

export { tombOf } from "./run";

/** The day whose torch he has got. */
const torchesOf = playerState("ancientTombTorches", () => ({ day: 0 }));

/** The ancient tomb: its tickets, and the way through a layer, cell by cell. */
export function ancientTomb(server: GameServer): void {
  const ticket = () => Settings.daily_give?.[0][0] ?? 0;
  tombFights(server);

  server.onNewDay((player) => {
    tombOf(player).buyTimes = 0;
    if (!hasEarnedFunction(player, FunctionOpenType.AncientTomb, server.now)) return;
    const today = dayNumber(server.openedAt, server.now, resetTime());
    const torches = torchesOf(player);
    // Day 0 means that nothing was given yet, which counts as one day. Last given on day 10 and
    // back on day 13 makes 3; with a limit of 5 and a stock of 4, only 1 of them is due. The day
    // is stored even if nothing is due, so days passed with a full stock are not made up later.
    const days = torches.day > 0 ? today - torches.day : 1;
    torches.day = today;
    // Those of the days on which he was away have waited for him.
    const due = Math.min(days, (Settings.daily_limit ?? 0) - stockOf(player.data, ticket()));
    if (due > 0)
      player.send(grant(player, times(Settings.daily_give, due), enumInvZ7Z8Str.noPopSettlement));
  });

  server.onCommand(eCmdType.getTombData, tombAnswer);
  onHeir(server, passPlaceOn);

  server.onCommand(eCmdType.enterTomb, (player, [layer, rate]) => {
    requireFunction(player, FunctionOpenType.AncientTomb, server.now);
    const tomb = tombOf(player);
    // A run has to end before the next begins, otherwise the new one would overwrite it below.
    if (isUnderWay(tomb.tombData)) refuse(Refused.Outdated);
    const row = VQAncientTombExplorationTbl.getCfg(layer) ?? refuse(Refused.BadRequest);
    const rateAt = wholeNumber(Settings.magnification?.indexOf(rate), 0);
    // One layer beyond the highest finished one is open: after layer 4, layer 5 can be entered but
    // not 6.
    if (layer > tomb.maxLayer + 1) refuse(Refused.LayerLocked);
    if (player.data.cLv < Math.max(row.clv, Settings.show_clv?.[rateAt] ?? 0))
      refuse(Refused.TitleTooLow);
    player.send(pay(player, times(row.ticket, rate)));
    tomb.tombData = Object.assign(new cTomb(), {
      curLayer: layer,
      rate,
      event: layEvents(player.chance, row),
      ...partyOf(player),
    });
    // A run that costs and brings three times as much is three.
    count(player, ServerCounter.Tomb, rate);
    return tombAnswer(player);
  });

  server.onCommand(eCmdType.tombEvent, (player, [cell]) => {
    const tomb = tombOf(player);
    const { tombData: run } = tomb;
    if (!isUnderWay(run)) refuse(Refused.Outdated);
    // Going home is no cell, so it is handled before the number is checked against the board.
    if (cell === GO_HOME) {
      run.isOver = true;
      return { numbers: [tomb.maxLayer, cell], texts: [stepText(player), ""] };
    }
    const layer = layerOf(run);
    const [columns, rows] = layer.map_lattice;
    // Called only for its check, the result is not used: a board of 5 by 6 takes cells 1 to 30.
    wholeNumber(cell, 1, columns * rows);
    if (!isReachable(layer, run, cell)) refuse(Refused.ConditionUnmet);
    const event = run.event[cell];
    // The chest needs its keys and is not drawn anew. For other cells the redraw has to come
    // before unveiling, since it passes over a cell whose `temp` is set, and unveiling sets it.
    if (isGreatChest(event)) {
      if (run.keyEventCount < layer.open_box) refuse(Refused.ConditionUnmet);
      // Finishing a lower layer again leaves the record as it is: with 5 reached, a chest on layer
      // 2 keeps 5.
      tomb.maxLayer = Math.max(tomb.maxLayer, run.curLayer);
    } else redrawIfDue(player.chance, run, cell);
    // Whoever lives there is met first, and fought then.
    const meets = unveil(player.chance, run, cell).type === TombCell.Inhabitant;
    // An inhabited cell gives nothing and is not marked as done here; a won fight does that.
    const loot = meets ? [] : openCell(player.chance, run, cell);
    const gain = loot.length > 0 ? toJson(grant(player, loot)) : "";
    // The run's text is made after the cell was opened, so it shows the state that this step has
    // led to.
    return { numbers: [tomb.maxLayer, cell], texts: [stepText(player), gain] };
  });

  server.onCommand(eCmdType.tombBuyTicket, (player, [wanted]) => {
    requireFunction(player, FunctionOpenType.AncientTomb, server.now);
    const tomb = tombOf(player);
    if (
      tomb.buyTimes + wholeNumber(wanted, 1) >
      (VQItemTbl.getCfg(Number(ticket()))?.daily_buy_limit ?? 0)
    )
      refuse(Refused.PurchaseLimit);
    player.send(buy(player, times(Settings.daily_buy, wanted), [[ticket(), wanted]]));
    // Counted only after the purchase went through, so a purchase that throws uses up nothing of
    // the day's limit.
    tomb.buyTimes += wanted;
    return { numbers: [tomb.buyTimes] };
  });
}

/**
 * An empty text means there is no run to show, and the step is refused instead of answered with
 * it.
 */
const stepText = (player: Player) => runText(player) || refuse(Refused.Outdated);
