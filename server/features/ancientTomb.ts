/*
 * Hands out and sells the tickets of the tomb, and starts a run on a chosen layer. What is kept
 * for a player is in tombOf: the tickets bought today, the highest layer reached and the current
 * run. Entering checks the request, takes the tickets, and then builds a run from a freshly laid
 * board and the present lineup. The answer to entering is the same as the one to asking for the
 * tomb's data.
 */
import { stockOf } from "../../client/message/applyInventory";
import { eCmdType, toJson } from "../../client/message/commands";
import {
  enumInvZ7Z8Str,
  FunctionOpenType,
  ServerCounter,
  TombCell,
} from "../../client/message/enums";
import { formationOf, HERO_ID, LINEUP_SLOTS } from "../../client/message/lineup";
import { cTomb, cTombData, cTombEvent } from "../../client/message/vq/playModeData";
import { WHOLE } from "../../client/src/module/VQProp/attributes";
import { lineupPets } from "../../client/src/module/VQProp/power";
import {
  type Pair,
  VQAncientTombExplorationTbl,
  VQAncientTombSettingTbl as Settings,
  VQItemTbl,
} from "../../client/src/tbl";
import type { Chance } from "../../engine/core";
import type { GameServer } from "../GameServer";
import type { Answer, Player } from "../Player";
import { playerState } from "../state";
import {
  buy,
  count,
  drawByPairs,
  grant,
  hasEarnedFunction,
  pay,
  requireFunction,
  times,
} from "../player";
import { Refused, refuse } from "../refuse";
import { wholeNumber } from "../requests";

export const tombOf = playerState("ancientTomb", () => new cTombData());

/** The ancient tomb: its tickets, and the beginning of a run. */
export function ancientTomb(server: GameServer): void {
  const ticket = () => Settings.daily_give?.[0][0] ?? 0;

  server.onNewDay((player) => {
    // Reset ahead of the check below, so it also happens for players who have not earned the tomb
    // yet.
    tombOf(player).buyTimes = 0;
    if (!hasEarnedFunction(player, FunctionOpenType.AncientTomb, server.now)) return;
    // The daily gift comes whole or not at all: with a limit of 3, a stock of 2 brings it and a
    // stock of 3 does not.
    if (stockOf(player.data, ticket()) < (Settings.daily_limit ?? 0))
      player.send(grant(player, Settings.daily_give, enumInvZ7Z8Str.noPopSettlement));
  });

  server.onCommand(eCmdType.getTombData, answer);

  server.onCommand(eCmdType.enterTomb, (player, [layer, rate]) => {
    requireFunction(player, FunctionOpenType.AncientTomb, server.now);
    const tomb = tombOf(player);
    const row = VQAncientTombExplorationTbl.getCfg(layer) ?? refuse(Refused.BadRequest);
    // A rate that is not on the list gives -1, which is below the 0 allowed here. The index also
    // picks the title level that this rate asks for in `show_clv`.
    const rateAt = wholeNumber(Settings.magnification?.indexOf(rate), 0);
    if (layer > tomb.maxLayer + 1) refuse(Refused.LayerLocked);
    if (player.data.cLv < Math.max(row.clv, Settings.show_clv?.[rateAt] ?? 0))
      refuse(Refused.TitleTooLow);
    // Paid before the run is replaced: if the payment throws, the old run still stands.
    player.send(pay(player, times(row.ticket, rate)));
    tomb.tombData = Object.assign(new cTomb(), {
      curLayer: layer,
      rate,
      event: layEvents(player.chance, row),
      ...partyOf(player),
    });
    count(player, ServerCounter.Tomb);
    return answer(player);
  });

  server.onCommand(eCmdType.tombBuyTicket, (player, [wanted]) => {
    requireFunction(player, FunctionOpenType.AncientTomb, server.now);
    const tomb = tombOf(player);
    // With a limit of 5 and 3 bought, 2 more pass and 3 more are refused. An item without a row
    // has a limit of 0, so nothing can be bought.
    if (
      tomb.buyTimes + wholeNumber(wanted, 1) >
      (VQItemTbl.getCfg(Number(ticket()))?.daily_buy_limit ?? 0)
    )
      refuse(Refused.PurchaseLimit);
    player.send(buy(player, times(Settings.daily_buy, wanted), [[ticket(), wanted]]));
    tomb.buyTimes += wanted;
    return {};
  });
}

function answer(player: Player): Answer<eCmdType.getTombData> {
  const { maxLayer, tombData } = tombOf(player);
  // The text stays empty as long as no layer has been entered.
  return { numbers: [maxLayer], texts: [tombData.curLayer > 0 ? toJson(tombData) : ""] };
}

/** The lineup as it stands, unhurt; an empty position has 0. */
function partyOf({ data }: Player): Pick<cTomb, "fightList" | "hps" | "petData"> {
  const { idx = [1], deputyId = [HERO_ID] } = formationOf(data.formationData) ?? {};
  // `idx` and `deputyId` run side by side: positions [3, 1] with ids [7, 9] give 9, 0, 7 and then
  // zeros. A position that nobody holds is looked up at -1, which finds nothing and becomes 0.
  const fightList = Array.from(
    { length: LINEUP_SLOTS },
    (_, at) => deputyId[idx.indexOf(at + 1)] ?? 0,
  );
  const pets = lineupPets(data).filter(({ id }) => fightList.includes(id));
  return {
    fightList,
    hps: fightList.map((id) => (id ? WHOLE : 0)),
    petData: Object.fromEntries(pets.map((pet) => [pet.id, pet.copyOne()])),
  };
}

/** By cell, counted from 1 row by row. There are always enough keys for the great chest. */
function layEvents(chance: Chance, row: VQAncientTombExplorationTbl): Record<string, cTombEvent> {
  const [columns, rows] = row.map_lattice;
  // On 5 columns the place [3, 2] is cell 8. The way back at the end subtracts 1 first, so that
  // cell 10 gets column 5 and not 0.
  const [start, chest] = row.pos.map(([x, y]) => (y - 1) * columns + x);
  const free = chance.shuffle(
    Array.from({ length: columns * rows }, (_, at) => at + 1).filter(
      (cell) => cell !== start && cell !== chest,
    ),
  );
  const [fewest, most] = row.event_number;
  // Keys stand first and small boxes last, because the list is cut to the free cells. With 3 keys,
  // 5 drawn kinds and 2 boxes on 7 free cells, the boxes and one drawn kind are lost, but no key.
  // This needs `fewest` to be no lower than `open_box`.
  const kinds = [
    ...Array.from({ length: chance.int(fewest, most) }, (_, at) =>
      at < row.open_box ? TombCell.Key : drawByPairs(chance, row.event_weight),
    ),
    ...Array<number>(chance.int(row.smallbox_event_number[0], row.smallbox_event_number[1])).fill(
      TombCell.SmallBox,
    ),
  ];
  const cells: Pair[] = [
    [chest, TombCell.GreatChest],
    ...kinds.slice(0, free.length).map((kind, at): Pair => [free[at], kind]),
  ];
  return Object.fromEntries(
    cells.map(([cell, type]) => [
      cell,
      Object.assign(new cTombEvent(), {
        type,
        x: ((cell - 1) % columns) + 1,
        y: Math.ceil(cell / columns),
      }),
    ]),
  );
}
