/*
 * Serves the requests around a guild's lamp cars and keeps their progress going. A Caravan is
 * built anew for each use over the guild's data, so whatever must last lives outside that object.
 * caravanFor builds one and advances it to the present, which has to happen before a handler reads
 * or changes the cars. The handlers check with rules shared with the client, change the caravan or
 * the player's rider record, and tell the online members if the others can see the change. What a
 * player has earned but not fetched is mailed to him when he leaves the guild or when the week
 * turns.
 */
import { eCmdType, toJson } from "../../../client/message/commands";
import { enumChatType, GuildDonateType } from "../../../client/message/enums";
import {
  type ItemPair,
  VQGuildSettingTbl,
  VQGuildWonderSettingTbl,
  VQMirageCarGiftTbl,
  VQMirageTbl as Settings,
  VQPetTbl,
} from "../../../client/src/tbl";
import {
  whyNoBlessing,
  whyNoBox,
  whyNoCar,
  whyNoOil,
} from "../../../client/src/module/VQGuildMirage/rules";
import type { CommandHandler, GameServer } from "../../GameServer";
import { type Guild, guildOf, onMemberEnter, onMemberLeave, requireGuild } from "../../guilds";
import type { Player } from "../../Player";
import { playerState } from "../../state";
import { buy, drawByWeights, grant, petToSend, times } from "../../players";
import { Refused, refuse, refuseIf } from "../../refuse";
import { distinctIn } from "../../requests";
import { dayEnd } from "../../resetTime";
import { post } from "../chat/lines";
import { gainGuildExp, noteDonation } from "../guild/treasury";
import { builderOf, donationCounts } from "../guildWonders/state";
import { sendMail } from "../mails";
import { isCleanText } from "../names";
import {
  Caravan,
  elementInfo,
  giftsDue,
  hasOpenedBox,
  ONLY_ASKING,
  powersOf,
  rewardInfo,
  riderOf,
  riderThisWeek,
} from "./Caravan";

/** Twice the longest of the table's own blessings. */
const LONGEST_BLESSING = 50;
/**
 * What one donation adds to the giver's power. One normal and one advanced gift make a power of 6,
 * but they count as only two lamp gifts.
 */
const LAMP_POWER = { normal: 1, advanced: 5 };

/**
 * Blessings given on the running day. The new-day handler sets the count back, and whyNoBlessing
 * judges by it.
 */
const blessingsOf = playerState("mirageBlessings", () => ({ today: 0 }));

/** The requests of the guild's mirage. */
export function mirage(server: GameServer): void {
  server.onNewDay((player) => (blessingsOf(player).today = 0));

  server.onSecond(() => {
    // Members of one guild bring the same caravan forward several times within a second, so
    // advance has to bear repeated calls with the same time.
    for (const player of server.online) if (guildOf(player)) caravanFor(player);
  });

  onMemberEnter(server, (player) => {
    caravanFor(player).sendAll(player);
    player.push(eCmdType.unionBlessingInfo, { numbers: [blessingsOf(player).today, server.now] });
  });

  // What the cars have brought him is not lost with the guild.
  onMemberLeave(server, (player, guild) => {
    // The guild comes from the event and not from requireGuild, so these steps look up no
    // membership that may be ending.
    new Caravan(guild).strike(player);
    mailGifts(player, guild);
    // Taking the cars out and counting them is one step, so mirageReward cannot pay them again.
    // Three waiting cars give one mail with three times the reward, and leave an empty list.
    const cars = riderOf(player).waiting.splice(0).length;
    if (cars > 0)
      sendMail(player, Settings.email ?? 0, {
        reward: times(Settings.car_reward, cars),
        isPaid: false,
      });
  });

  // All cars are home by then.
  server.schedule.weekly("mirageGifts", 1, dayEnd(), () => {
    // Those too that nobody of the guild has looked at since.
    const members = server.players.filter(guildOf);
    // All caravans are brought up to date before the first mail is written. Gifts also depend on
    // the joint power, so no member's gifts should be reckoned while another's cars are still
    // behind.
    members.forEach(caravanFor);
    for (const player of members) mailGifts(player, requireGuild(player));
  });

  server.onCommand(eCmdType.unionMirageApply, mirageApply);
  server.onCommand(eCmdType.unionMiragePetData, miragePetData);
  server.onCommand(eCmdType.unionMirageRewardInfo, mirageRewardInfo);
  server.onCommand(eCmdType.unionMirageReward, mirageReward);
  server.onCommand(eCmdType.unionMirageBox, mirageBox);
  server.onCommand(eCmdType.unionGetElementGift, getElementGift);
  server.onCommand(eCmdType.unionMirageDonate, mirageDonate);
  server.onCommand(eCmdType.unionGetBlessingGift, getBlessingGift);
}

/** Those that he has reached and not fetched. */
function mailGifts(player: Player, guild: Guild): void {
  // Residents get no mail. For the others the rows are noted as claimed before the mail goes out,
  // and getElementGift then refuses the same rows.
  const due = player.isResident ? [] : giftsDue(player, guild);
  if (due.length === 0) return;
  riderOf(player).claimedRows.push(...due.map(({ id }) => id));
  sendMail(player, Settings.email ?? 0, {
    reward: due.flatMap(({ reward }) => reward),
    isPaid: false,
  });
}

/**
 * Some handlers call this for its effect alone and drop the result: they read the rider record,
 * which should reflect the cars' progress up to now.
 */
function caravanFor(player: Player): Caravan {
  const caravan = new Caravan(requireGuild(player));
  caravan.advance(player.server.now);
  return caravan;
}

/**
 * Each online member gets his own sending. The caravan is not advanced here, so a caller that
 * needs the present state calls caravanFor first.
 */
function tellGuild(player: Player): void {
  const guild = requireGuild(player);
  for (const member of guild.online) new Caravan(guild).sendAll(member);
}

const mirageApply: CommandHandler<eCmdType.unionMirageApply> = (player, [kind, petId]) => {
  const caravan = caravanFor(player);
  const pet = petToSend(player, petId);
  refuseIf(whyNoCar(caravan.isHere, caravan.isOver));
  if (player.data.cLv < (Settings.level_limit ?? 0)) refuse(Refused.TitleTooLow);
  if (VQPetTbl.getCfg(pet.cfgId)?.type !== kind) refuse(Refused.ConditionUnmet);
  // His own entry does not count against the seats. If he and two others fill a queue of three,
  // others holds 2 and he can sign up again with another pet.
  const others = Object.keys(caravan.data.signUser[kind] ?? {}).filter(
    (user) => user !== player.data.username,
  );
  if (others.length >= caravan.seats) {
    // The residents came for company: the last of them makes room.
    const resident = others.findLast((user) => player.server.findPlayer(user)?.isResident);
    if (!resident) refuse("这一队已经满了");
    // Both records go together. A pet left behind would still be shown by miragePetData for a
    // resident who no longer has a seat.
    delete caravan.data.signUser[kind][resident];
    caravan.pets.delete(resident);
  }
  caravan.signUp(player.data, pet, player.server.now);
  tellGuild(player);
  return {};
};

const miragePetData: CommandHandler<eCmdType.unionMiragePetData> = (player, _, [text]) => {
  // One unknown user refuses the whole request, and an empty list is refused too, since the
  // numbers of the answer describe the first pet.
  const caravan = caravanFor(player);
  const users = distinctIn(text).map(String);
  const pets = users.map((user) => caravan.pets.get(user) ?? refuse(Refused.NoSuchPlayer));
  const { id, cfgId } = pets.at(0) ?? refuse(Refused.BadRequest);
  return {
    numbers: [id, VQPetTbl.getCfg(cfgId)?.type ?? 0],
    texts: [toJson(users), toJson(pets)],
  };
};

const mirageRewardInfo: CommandHandler<eCmdType.unionMirageRewardInfo> = (player) => {
  caravanFor(player);
  return rewardInfo(player);
};

const mirageReward: CommandHandler<eCmdType.unionMirageReward> = (player) => {
  caravanFor(player);
  // The list is emptied before the grant. Two waiting cars pay twice the reward at once, and a
  // repeated request finds none and is refused.
  const cars = riderOf(player).waiting.splice(0).length;
  if (cars === 0) refuse(Refused.AlreadyClaimed);
  return {
    numbers: [cars],
    texts: [toJson(grant(player, times(Settings.car_reward, cars))), ""],
  };
};

// One box a day.
const mirageBox: CommandHandler<eCmdType.unionMirageBox> = (player) => {
  const caravan = caravanFor(player);
  refuseIf(whyNoBox(hasOpenedBox(player), caravan.hasBoxes));
  // The time is stamped only after a prize has come out, so an attempt refused here does not use
  // up the player's box.
  const prize = caravan.openBox(player) ?? refuse(Refused.Outdated);
  riderOf(player).boxTime = player.server.now;
  tellGuild(player);
  tellWorld(player, prize);
  return { texts: [toJson(grant(player, [prize]))] };
};

const getElementGift: CommandHandler<eCmdType.unionGetElementGift> = (player, [id]) => {
  caravanFor(player);
  // Asking answers with the present state and an empty text for the gift; nothing is claimed.
  if (id === ONLY_ASKING) return elementInfo(player, id, "");
  const row = VQMirageCarGiftTbl.getCfg(id) ?? refuse(Refused.BadRequest);
  const [own, joint] = powersOf(player);
  const { claimedRows } = riderOf(player);
  if (claimedRows.includes(id)) refuse(Refused.AlreadyClaimed);
  // Both thresholds must be reached. With a need of 10 and a together_need of 100, an own power of
  // 12 and a joint power of 80 are still refused.
  if (own < row.need || joint < row.together_need) refuse(Refused.ConditionUnmet);
  claimedRows.push(id);
  return elementInfo(player, id, toJson(grant(player, row.reward)));
};

// Oil for the lamps on its way: who gives some adds to the power that he and the guild have gathered.
const mirageDonate: CommandHandler<eCmdType.unionMirageDonate> = (player, [donation]) => {
  const { server } = player;
  const guild = requireGuild(player);
  const costs = VQGuildSettingTbl.getCfg() ?? refuse(Refused.NotOpen);
  const { guild_exp = 0 } = VQGuildWonderSettingTbl.getCfg(1) ?? {};
  const held = builderOf(player);
  const isNormal = donation === GuildDonateType.Normal;
  if (!isNormal && donation !== GuildDonateType.Diamond) refuse(Refused.BadRequest);
  // Everything that can be refused comes before the counters: the kind, the number of gifts and
  // the payment. A purchase that fails therefore leaves lampGifts, power and guild experience as
  // they were.
  refuseIf(whyNoOil(held.lampGifts));
  player.send(
    isNormal
      ? buy(player, costs.normalDonateCost, costs.donateReward)
      : buy(player, costs.advanceDonateCost, costs.advanceDonateReward),
  );
  const power = isNormal ? LAMP_POWER.normal : LAMP_POWER.advanced;
  held.lampGifts++;
  riderThisWeek(player, server.now).power += power;
  noteDonation(player, power);
  gainGuildExp(guild, guild_exp);
  tellGuild(player);
  return { numbers: [server.now], texts: [toJson([donationCounts(player)])] };
};

const getBlessingGift: CommandHandler<eCmdType.unionGetBlessingGift> = (player, _, [text = ""]) => {
  const { server } = player;
  requireGuild(player);
  const blessings = blessingsOf(player);
  // Blank texts and those over 50 characters are refused before the word check. The text itself is
  // neither stored nor passed on here; it only has to qualify for the reward.
  if (text.trim() === "" || text.length > LONGEST_BLESSING) refuse(Refused.BadRequest);
  if (!isCleanText(text)) refuse("祝福语里有不能用的字");
  refuseIf(whyNoBlessing(server.now, blessings.today));
  const inv = grant(player, [
    drawByWeights(player.chance, Settings.extra_reward, Settings.extraReward_rate),
  ]);
  // The count goes up only after the grant, and the answer carries the new count.
  return { numbers: [++blessings.today, server.now], texts: [toJson(inv)] };
};

/** The world reads who has drawn what. Its parts are separated by blanks. */
function tellWorld(player: Player, [key, amount]: ItemPair): void {
  const guildName = requireGuild(player).data.name;
  // Blanks inside the names would shift the parts for whoever splits the line. Guild "Red Moon",
  // player "Al", key 12 and amount 3 become "MIRAGE|RedMoon Al 12 3".
  const names = [guildName, player.data.nickname].map((name) => name.replace(/\s+/g, ""));
  const msg = `MIRAGE|${[...names, key, amount].join(" ")}`;
  post(player.server, undefined, { type: enumChatType.world, msg });
}
