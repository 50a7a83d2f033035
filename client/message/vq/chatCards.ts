import { type eChatType, z7z8ChatType } from "../enums";

/** What the server tells with a line that it posts for a feature, by the kind that draws it. */
export interface ChatCards {
  [eChatType.WorldGM]: object;
  [eChatType.TeamRecruit]: { guid: string };
  [eChatType.QinLingRecruit]: { guid: string };
  [eChatType.TeamChallengeRecruit]: { guid: string };
  [eChatType.GuildEscort]: { guid: string; carName: string; power: number; count: number };
  [eChatType.GuildExtraEvent]: { guid: string; name: string; endTime: number };
  [eChatType.GuildRuinHuntShare]: { guild: string; guid: string; title: string; stars: number };
  /** Its text is parted by "|"; the third part is the user name of the dog's owner. */
  [eChatType.PartnerShare]: { name: string; level: number; likes: number };
  [eChatType.FriendGift]: { mail: number; item: number };
  /** The opened cells of a layer, as column, row and content. */
  [eChatType.RestrictShare]: { layer: number; createTime: number; cells: number[][] };
  [eChatType.RestrictRequest]: { layer: number };
  [eChatType.RestrictAnswer]: { layer: number; createTime: number; cells: number[][] };
  /** A row of `VQAuctionCompanyFu`. */
  [eChatType.Auction]: { fortune: number };
  [eChatType.GambleStone]: { stone: string; name: string; price: number; icon: string };
}

export type CardKind = keyof ChatCards;

/** The extra field of such a line. */
export function cardField<K extends CardKind>(kind: K, data: ChatCards[K]): string {
  return [z7z8ChatType.Card, kind, JSON.stringify(data)].join("|");
}

export function readCard(field: string): { kind: CardKind; data: object } | undefined {
  const [, kind, text = ""] = /^6\|(\d+)\|(.*)$/s.exec(field) ?? [];
  if (!kind) return undefined;
  try {
    return { kind: Number(kind), data: Object(JSON.parse(text)) as object };
  } catch {
    return undefined;
  }
}
