import { eChatType, enumChatType } from "../../../client/message/enums";
import { cardField, type ChatCards } from "../../../client/message/vq/chatCards";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { transientState } from "../../state";
import { post } from "../chat/lines";
import { draw } from "../chat/speech";
import { crowdChance } from "./guests";

/** The stone's name, and what was in it. */
const WORDS: readonly ((stone: string, jade: string) => string)[] = [
  (stone, jade) => `${stone}里头是${jade}！`,
  (stone, jade) => `切开${stone}，滚出来${jade}。谁接一下？`,
  (_, jade) => `${jade}！我先坐下，腿有点软。`,
  (stone, jade) => `${stone}没骗人，真是${jade}。`,
  (stone, jade) => `${jade}在${stone}里头住了好多年，今天搬家。`,
  (stone, jade) => `我就说${stone}不光是石头。看，${jade}！`,
  (_, jade) => `这声响我认得，是${jade}！……头一回听见，可我认得。`,
  (stone, jade) => `${stone}打了个哈欠，里头亮着${jade}。`,
];
/** What has been said, the last words at the end. */
const saidOf = transientState((_: GameServer) => [] as number[]);

/** Whoever has cut a stone shows everybody what was in it. */
export function boast(player: Player, stone: string, card: ChatCards[eChatType.GambleStone]): void {
  const { server } = player;
  const words = draw({ chance: crowdChance(server) }, saidOf(server), WORDS);
  post(server, player, {
    type: enumChatType.gambleStone,
    msg: words?.(stone, card.name),
    z7z8Str: cardField(eChatType.GambleStone, card),
  });
}
