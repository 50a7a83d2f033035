/** The help shop: a price that falls with each member who lends a hand. */
import { eCmdType, toJson } from "../../../client/message/commands";
import { eUnionHelp, GuildHelpShopChoice, ServerCounter } from "../../../client/message/enums";
import { helpUser, unionHelpShopItem } from "../../../client/message/vq/unionWorks";
import {
  BARGAIN_SECONDS,
  cutAt,
  goodsOfDay,
  nextCut,
} from "../../../client/src/module/VQGuildHelp/rules";
import { VQGuildHelpShopTbl, VQGuildLevelTbl } from "../../../client/src/tbl";
import type { CommandHandler, GameServer } from "../../GameServer";
import { guildOf, onMemberEnter, onMemberLeave, requireGuild } from "../../guilds";
import { buy, count } from "../../players";
import type { Player } from "../../Player";
import { Refused, refuse } from "../../refuse";
import { playerState } from "../../state";
import { isOnline } from "../friends/presence";
import { shared } from "../friends/ties";
import { askForHelp, endHelp, onHelped } from "./requests";

const { kanyidao } = eUnionHelp;
/** A resident begins a bargain this often in a guild with somebody online. */
const RESIDENTS_EVERY = 900;

/** A bargain without a guid is none. */
const bargainerOf = playerState("guildBargain", () => ({
  bargain: new unionHelpShopItem(),
  boughtToday: 0,
}));

/**
 * A bargain runs through three handlers: help opens it and posts a request, the onHelped hook
 * lowers its price with each hand, and unionHelpShopBuy closes it. The guid of the request ties
 * them together. A new day resets only the purchase count, so a running bargain keeps its price
 * overnight.
 */
export function bargains(server: GameServer): void {
  server.onNewDay((player) => {
    if (bargainerOf(player).boughtToday === 0) return;
    bargainerOf(player).boughtToday = 0;
    if (guildOf(player)) tell(player);
  });

  onMemberEnter(server, tell);

  // boughtToday stays as it is, so a change of guild gives no second purchase on the same day.
  onMemberLeave(server, (player) => {
    bargainerOf(player).bargain = new unionHelpShopItem();
  });

  server.onCommand(eCmdType.unionHelpShopHelp, help);

  onHelped(server, kanyidao, (owner, request, helper) => {
    const { bargain } = bargainerOf(owner);
    const row = VQGuildHelpShopTbl.getCfg(bargain.id);
    // No cut is made if the goods have no row, if the request belongs to a bargain other than the
    // one now held, or if nextCut has no range left for this price.
    const range = row && bargain.guid === request.guid && nextCut(row, bargain.curPrice);
    if (!range) return;
    const level = guildOf(owner)?.data.level ?? 1;
    // The price stops at 1: with a price of 5 and a drawn cut of 9, min(9, 4) takes off 4.
    const cutPrice = Math.min(cutAt(level, owner.chance.int(...range)), bargain.curPrice - 1);
    bargain.curPrice -= cutPrice;
    // The request keeps the cut as well, before the helper's command tells the board to the
    // members.
    request.z7z8Arr.push(cutPrice);
    const cut = Object.assign(shared(new helpUser(), helper.data), {
      username: helper.username,
      time: server.now,
      cutPrice,
    });
    bargain.cutList.push(cut);
    owner.push(eCmdType.unionHelpShopCut, {
      numbers: [bargain.id, bargain.curPrice],
      texts: [toJson(cut), bargain.guid],
    });
    // At the lowest price the request ends, even if it still has room for hands. endHelp finds it
    // by the id as text, just as help posted it.
    if (!nextCut(row, bargain.curPrice)) endHelp(owner, kanyidao, `${bargain.id}`);
  });

  server.onCommand(eCmdType.unionHelpShopBuy, unionHelpShopBuy);

  server.schedule.every("guildBargains", RESIDENTS_EVERY, () => {
    // The Set keeps a guild with several members online from getting more than one turn.
    for (const guild of new Set(server.online.flatMap((player) => guildOf(player) ?? []))) {
      const awake = guild.members.filter((member) => member.isResident && isOnline(member));
      if (awake.length === 0) continue;
      const asker = server.chance.pick(awake);
      // help refuses whoever still holds a bargain, so the old one has to go first. Giving up
      // leaves boughtToday alone.
      if (bargainerOf(asker).bargain.guid)
        server.act(asker, eCmdType.unionHelpShopBuy, [GuildHelpShopChoice.GiveUp]);
      const goods = goodsOfDay(guild.data.level, server.now);
      server.act(asker, eCmdType.unionHelpShopHelp, [server.chance.pick(goods).id]);
    }
  });
}

const help: CommandHandler<eCmdType.unionHelpShopHelp> = (player, [id]) => {
  const { server } = player;
  const { level } = requireGuild(player).data;
  const held = bargainerOf(player);
  const row =
    goodsOfDay(level, server.now).find((one) => one.id === id) ?? refuse(Refused.Outdated);
  if (held.boughtToday > 0) refuse(Refused.PurchaseLimit);
  if (held.bargain.guid) refuse(Refused.Outdated);
  const count = VQGuildLevelTbl.getCfg(level)?.bargain_num ?? 0;
  // Posted only after the checks above, so a refused command leaves no request on the board.
  const { guid } = askForHelp(player, kanyidao, `${id}`, { count, seconds: BARGAIN_SECONDS });
  const [, curPrice] = row.cost[0];
  held.bargain = Object.assign(new unionHelpShopItem(), { guid, time: server.now, id, curPrice });
  return { numbers: [held.boughtToday], texts: [toJson(held.bargain)] };
};

const unionHelpShopBuy: CommandHandler<eCmdType.unionHelpShopBuy> = (player, [choice]) => {
  requireGuild(player);
  const held = bargainerOf(player);
  // Read before the bargain is replaced below, because endHelp and the answer still need the id.
  const { guid, id, curPrice } = held.bargain;
  const row = (guid && VQGuildHelpShopTbl.getCfg(id)) || refuse(Refused.Outdated);
  if (choice === GuildHelpShopChoice.Buy) {
    // Charges the bargained price in the currency of the row's first cost. If this throws, the
    // count and the bargain stay unchanged.
    player.send(buy(player, [[row.cost[0][0], curPrice]], row.itemid));
    held.boughtToday++;
    count(player, ServerCounter.ShopPurchases);
  } else if (choice !== GuildHelpShopChoice.GiveUp) refuse(Refused.BadRequest);
  held.bargain = new unionHelpShopItem();
  endHelp(player, kanyidao, `${id}`);
  tell(player);
  return { numbers: [choice, id], texts: [toJson({})] };
};

/**
 * Without a guid the client gets an empty object, not the blank bargain.
 */
function tell(player: Player): void {
  const { bargain, boughtToday } = bargainerOf(player);
  player.push(eCmdType.unionHelpShop, {
    numbers: [boughtToday],
    texts: [toJson(bargain.guid ? bargain : {})],
  });
}
