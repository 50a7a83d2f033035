/** What the cards of the chat say, by their kind. */
import { escapeMarkup } from "../../../../engine/text/markup";
import { eChatType } from "../../../message/enums";
import type { CardKind, ChatCards } from "../../../message/vq/chatCards";
import { DC } from "../../manager/DataCenter";
import { VQAuctionCompanyFuTbl, VQGuildBossTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { ItemMgr } from "../item/ItemMgr";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { mostInRally } from "../VQGuildWorld/rules/rallies";
import type { ChatContentVo } from "./ChatContentVo";
import { getStateHtmlImg, pictured } from "./chatWords";

/**
 * What a card shows, built anew from its line at each call of cardLook. The fields differ in form:
 * `title` and `words` are plain text, while `text` and `figures` may hold markup.
 */
export interface CardLook {
  /** A sign, or the address of any picture. */
  sign: string;
  /**
   * Plain: wordsOf escapes it, so markup put here would show as letters there.
   */
  title: string;
  /** What is said of it where the card itself is not seen; without it, the title. */
  words?: string;
  /**
   * A player's words must be escaped before they come here: rallyLook does so itself, a partner's
   * card takes them from `content`, which is markup already.
   */
  text?: string;
  figures?: string;
  /** Empty for a card that only tells. */
  button: string;
}

/**
 * Ties each kind to the data of its own card. A kind may be left out, but a row also decides
 * isCard: with one, wordsOf shows the card's words instead of the line's content.
 */
type Looks = {
  [K in CardKind]?: (data: ChatCards[K], line: ChatContentVo) => CardLook;
};

const power = (value: number) => `战力 ${StringUtils.convertNum(value)}`;

/** By the kind of line, what its card says. */
const looks: Looks = {
  [eChatType.TeamRecruit]: () => ({ sign: "teamUp", title: "招募队友", button: "加入" }),
  [eChatType.QinLingRecruit]: () => ({ sign: "trial", title: "团试炼缺人", button: "加入" }),
  [eChatType.TeamChallengeRecruit]: () => ({ sign: "team", title: "跨服挑战招人", button: "加入" }),
  [eChatType.GuildEscort]: (car) => ({
    sign: "caravan",
    title: car.carName,
    figures: `${power(car.power)}　被借 ${car.count} 次`,
    button: "去看看",
  }),
  [eChatType.GuildExtraEvent]: ({ name }) => ({ sign: "mark", title: name, button: "同去" }),
  // Without a guild of his own the player's side is undefined, which matches no guild that the
  // card names.
  [eChatType.GuildRuinHuntShare]: ({ title, guild }) => {
    const isOurs = guild === VQGuildMgr.ins.selfGuildInfo?.fId;
    return { sign: "ruin", title, button: isOurs ? "帮一把" : "去拿点" };
  },
  // Only what stands before the first bar is shown, or all of it if there is none. asTyped writes
  // a typed bar as a code, so it does not cut the words here.
  [eChatType.PartnerShare]: (dog, { content }) => ({
    sign: "kennel",
    title: `${dog.name}的狗窝`,
    text: content.split("|")[0],
    figures: `${dog.level}级　被夸 ${dog.likes} 次`,
    button: "串门",
  }),
  [eChatType.FriendGift]: ({ item }) => ({
    sign: ItemMgr.getItemIcon(item),
    title: ItemMgr.getItemName(item),
    words: `送你${ItemMgr.getItemName(item)}`,
    button: "收下",
  }),
  [eChatType.RestrictShare]: ({ layer }) => ({
    sign: "maze",
    title: `禁地迷宫第${layer}层的地图`,
    button: "看图",
  }),
  [eChatType.RestrictRequest]: ({ layer }) => ({
    sign: "maze",
    title: `求禁地迷宫第${layer}层的地图`,
    button: "分享",
  }),
  [eChatType.RestrictAnswer]: ({ layer }) => ({
    sign: "maze",
    title: `第${layer}层的地图送到了`,
    button: "看图",
  }),
  // An unknown fortune has no row: name and desc become empty, reward an empty list, and the pair
  // falls back to GOLD and 0. The card then shows GOLD's icon and no figures.
  [eChatType.Auction]: ({ fortune }) => {
    const { name = "", desc = "", reward = [] } = VQAuctionCompanyFuTbl.getCfg(fortune) ?? {};
    const [[key, count] = ["GOLD", 0]] = reward;
    return {
      sign: ItemMgr.getItemIcon(key),
      title: name,
      text: desc,
      figures: count > 0 ? `得了 ${ItemMgr.getItemName(key)} ×${count}` : "",
      button: "我也抽",
    };
  },
  [eChatType.GambleStone]: ({ name, price, icon }) => ({
    sign: icon,
    title: name,
    figures: `${StringUtils.convertNum(price)} 玉币`,
    button: "去看看",
  }),
};

/** What only others can answer: on his own card its speaker has no button. */
const FOR_OTHERS: readonly eChatType[] = [
  eChatType.FriendGift,
  eChatType.TeamRecruit,
  eChatType.QinLingRecruit,
  eChatType.TeamChallengeRecruit,
  eChatType.RestrictRequest,
];

/** A line's words, or what its card is about. */
export function wordsOf(
  line: ChatContentVo,
  size: number,
  scale: number,
  linkColour?: string,
): string {
  // Only plain words are escaped here. Content is markup already, and escaping it would spell out
  // its signs and links.
  if (isCard(line)) {
    const { title, words = title } = cardLook(line);
    return escapeMarkup(words);
  }
  return pictured(line.content, size, scale, linkColour);
}

export function cardLook(line: ChatContentVo): CardLook {
  // This kind and the next read fields of the line itself, not `card`, so they come before the
  // table. They also return before the check for his own card, and keep their button for everyone.
  if (line.type === eChatType.GuildMassInvite) return rallyLook(line);
  if (line.type === eChatType.EventGuildBoss) {
    const boss = VQGuildBossTbl.getCfg(line.eventCfgId);
    const followers = line.joinNicknames.length;
    const text = followers > 0 ? `${followers}人去过了` : "一起去讲讲道理";
    return { sign: "boss", title: boss?.name ?? "团首领", text, button: "助战" };
  }
  // Looked up by a kind known only at run time, the builder loses its tie to the type of its data:
  // the compiler no longer checks that the card fits.
  const look = looks[line.type as CardKind] as
    | ((data: object, line: ChatContentVo) => CardLook)
    | undefined;
  // Most builders take their data apart at once, which would throw on undefined; hence the empty
  // object.
  const said = look?.(line.card ?? {}, line);
  if (!said) return { sign: "notice", title: line.nickname, button: "去看看" };
  const isOwn = line.username === DC.selfVo.username;
  return isOwn && FOR_OTHERS.includes(line.type) ? { ...said, button: "" } : said;
}

function rallyLook(line: ChatContentVo): CardLook {
  // The first part is skipped: "a|come|2" gives "come" and "2". Missing parts become no text and a
  // count of 0, as when mentions have turned the field into a list of names without bars. With a
  // most of 5, "2" lights two pictures and leaves three unlit.
  const [, text = "", count = "0"] = String(line.z7z8Str).split("|");
  return {
    sign: "army",
    title: "集结",
    text: escapeMarkup(text),
    figures: getStateHtmlImg(count, mostInRally()),
    button: "加入",
  };
}

/** Whether a line is a card, and no words of a player or the game. */
export const isCard = ({ type }: ChatContentVo): boolean =>
  type === eChatType.EventGuildBoss || type === eChatType.GuildMassInvite || type in looks;
