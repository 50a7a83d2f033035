/*
 * Two kinds of play share this code: journeys through layered sites, and treasures that are paid
 * for one at a time. A journey lives in `player.data.tombData`: an unlock pays for it and enters
 * layer 1, each forward step draws one event, and the gate leads on or ends it once the layer is
 * done. The area behind a layer, the treasures found and the guest are kept apart, in `relicsOf`.
 * A treasure visit may set the guest, who blocks further visits until a won fight clears him.
 */
import { eCmdType, toJson } from "../../client/message/commands";
import {
  enumInvZ7Z8Str,
  eTeamtype,
  FunctionOpenType,
  RelicsStep,
  ServerCounter,
} from "../../client/message/enums";
import { RelicsData, UnlockTombC2GS } from "../../client/message/game/PlayModeMsg";
import {
  AUTO_FORWARD_COUNT,
  isLayerDone,
  layerCount,
  SiteState,
  sitesFor,
  treasuresFor,
} from "../../client/src/module/VQRelicsExplore/rules";
import { VQTombEventTbl, VQTombTbl, VQTombTreasureTbl } from "../../client/src/tbl";
import type { GameServer } from "../GameServer";
import type { Player } from "../Player";
import { count, grant, pay, requireFunction } from "../players";
import { Refused, refuse } from "../refuse";
import { wholeNumber } from "../requests";
import { playerState } from "../state";
import { againstLevel, onServerFight } from "./fights";

/**
 * Rates count in ten-thousandths: a treasure with rate 2,500 brings its guest in about a quarter
 * of the visits.
 */
const CERTAIN = 10_000;

/** `guest` is the treasure by which somebody still lives; he stays until he is beaten. */
export const relicsOf = playerState("relics", () => ({
  area: 0,
  found: [] as number[],
  guest: 0,
}));

/** The relic sites, their layers, and the treasures that their pieces belong to. */
export function relics(server: GameServer): void {
  /** Somebody may wait by a treasure. */
  server.onEnter((player) => {
    const { found, guest } = relicsOf(player);
    // Same shape as the reply to level 0 below. A guest is set only after his treasure has been
    // noted as found, so an empty list also means no guest.
    if (found.length > 0)
      player.push(eCmdType.relicsTreasure, { numbers: [0, guest], texts: [toJson(found), ""] });
  });

  server.onRecord(UnlockTombC2GS, (player, { tombId }) => {
    requireFunction(player, FunctionOpenType.RelicsExplore, server.now);
    const run = player.data.tombData;
    if (run.tombId) refuse(Refused.Outdated);
    const site = sitesFor(player.data.cLv).find(({ cfg }) => cfg.id === tombId);
    // An id that `sitesFor` does not list leaves `site` undefined and is refused here too, before
    // anything is paid.
    if (site?.state !== SiteState.CanExplore) refuse(Refused.TitleTooLow);
    player.send(pay(player, site.cfg.costitem));
    // `exploreCount` is not reset, here or in `enterLayer`: it runs on over all journeys and in
    // time unlocks the automatic step.
    Object.assign(run, { tombId, itemArr: [] });
    enterLayer(player, site.cfg, 1);
    count(player, ServerCounter.Relics);
    player.send(new RelicsData().copydata(run));
  });

  server.onCommand(eCmdType.relicsForward, (player, [how]) => {
    const run = player.data.tombData;
    const site = VQTombTbl.getCfg(run.tombId) ?? refuse(Refused.Outdated);
    if (how === RelicsStep.Gate) {
      if (!isLayerDone(run)) refuse(Refused.ConditionUnmet);
      // Layers count from 1. With three of them, the gate leads from 1 to 2 and from 2 to 3, and
      // at 3 it ends the journey.
      if (run.level < layerCount(site)) enterLayer(player, site, run.level + 1);
      // What was gathered stays readable until the next journey.
      else Object.assign(run, { tombId: 0, level: 0, eventArr: [] });
      return { texts: [toJson(run), ""] };
    }
    wholeNumber(how, RelicsStep.Forward, RelicsStep.Auto);
    if (isLayerDone(run)) refuse(Refused.Outdated);
    if (how === RelicsStep.Auto && run.exploreCount < AUTO_FORWARD_COUNT)
      refuse(Refused.ConditionUnmet);
    const event = drawEvent(player, run);
    // Noted only after the draw, since `drawEvent` leaves out whatever `eventArr` holds.
    run.eventArr.push(event.id);
    run.exploreCount++;
    if (!event.reward?.length) return { texts: [toJson(run), ""] };
    const gain = grant(player, event.reward, enumInvZ7Z8Str.noPopSettlement);
    run.itemArr.push(gain);
    return { texts: [toJson(run), toJson(gain)] };
  });

  server.onCommand(eCmdType.relicsTreasure, (player, [level]) => {
    const state = relicsOf(player);
    // A function, so that each reply shows the list as it is then, with a piece added meanwhile.
    const found = () => toJson(state.found);
    if (level === 0) return { numbers: [level, state.guest], texts: [found(), ""] };
    requireFunction(player, FunctionOpenType.RelicsExplore, server.now);
    // The client names a treasure by `baozangid`, but `found` and `guest` hold the row's `id`.
    const row =
      treasuresFor(player.data.cLv).find(({ baozangid }) => baozangid === level) ??
      refuse(Refused.BadRequest);
    if (state.guest) refuse("先和守着的那位聊聊");
    player.send(pay(player, row.costitem));
    // Must be read before the push: `reward3` comes on the first visit only, `reward1` on each.
    const isFirst = !state.found.includes(row.id);
    if (isFirst) state.found.push(row.id);
    if (player.chance.random() * CERTAIN < row.rate) state.guest = row.id;
    const gain = grant(player, [...row.reward1, ...(isFirst ? row.reward3 : [])]);
    return { numbers: [level, state.guest], texts: [found(), toJson(gain)] };
  });

  onServerFight(server, eTeamtype.relics, (player, { row }) => {
    if (row !== relicsOf(player).guest) refuse(Refused.Outdated);
    const treasure = VQTombTreasureTbl.getCfg(row) ?? refuse(Refused.BadRequest);
    return {
      fight: againstLevel(player, treasure.mainLevelid),
      settle({ isWin }) {
        const state = relicsOf(player);
        // A lost fight leaves the guest where he is. As he is cleared before the reward, settling
        // twice pays once.
        if (!isWin || state.guest !== row) return;
        state.guest = 0;
        return { reward: grant(player, treasure.reward2) };
      },
    };
  });
}

/** A layer is one of the areas of its rank. */
function enterLayer(player: Player, { area, arearank }: VQTombTbl, level: number): void {
  // `area` and `arearank` run in parallel: areas 11, 12, 13 with ranks 1, 1, 2 leave 11 and 12 for
  // layer 1.
  const areas = area.filter((_, at) => arearank[at] === level);
  relicsOf(player).area = player.chance.pick(areas);
  Object.assign(player.data.tombData, { level, eventArr: [] });
}

/** None comes twice on a layer. */
function drawEvent(player: Player, { tombId, eventArr }: RelicsData): VQTombEventTbl {
  const { area } = relicsOf(player);
  // A 0 in `tombid` or `areaid` fits every site or every area.
  const rows = VQTombEventTbl.getAllCfg().filter(
    ({ id, tombid, areaid }) =>
      (tombid === 0 || tombid === tombId) &&
      (areaid === 0 || areaid === area) &&
      !eventArr.includes(id),
  );
  return player.chance.weighted(rows, ({ rate }) => rate) ?? refuse(Refused.ServerFault);
}
