import { eCmdType } from "../../../client/message/commands";
import { enumChatType, GambleStoneStage as Stage } from "../../../client/message/enums";
import type { GambleStoneData } from "../../../client/message/vq/gambleStone";
import {
  isGain,
  isGoodSign,
  priceAt,
  settingsOf,
} from "../../../client/src/module/VQGambleStone/rules";
import { type VQGambleStoneSettingTbl, VQGambleStoneTbl } from "../../../client/src/tbl";
import type { Chance } from "../../../engine/core";
import { alarm } from "../../alarm";
import type { GameServer } from "../../GameServer";
import { grant } from "../../players";
import { transientState } from "../../state";
import { remark } from "../chat/smallTalk";
import { draw } from "../chat/speech";
import { crowdChance, regulars, visitors } from "./guests";

/** Now and then nobody wants a stone. What is inside they know no better than a player does. */
const BUYING_CHANCE = 0.65;
/** They leave the players the first part of a sale. */
const LEAST_PATIENCE = 0.45;
const REMARK_CHANCE = 0.35;

const words = {
  sale: [
    "这块会喘气，我刚看见了。",
    "再等等，它还能便宜，它自己也知道。",
    "谁先举手谁是狗。……汪。",
    "我出一块糕。没人收糕吗？",
    "左边那位别抖，抖也算出价。",
    "它刚才往我这边滚了半寸。",
    "价钱掉得比我的帽子还快。",
    "我先举个手。……我是问路。",
    "左看像饼，右看像昨天那块饼。",
  ],
  good: [
    "绿了绿了！我是说石头。",
    "早知道我就抢了。早知道是很贵的。",
    "它在发光，还是我饿了？",
    "里头有光！谁在里头点灯？",
    "我早看出来了。刚才看出来的。",
    "切慢点，别吵醒它。",
  ],
  bad: [
    "没事，石头也有石头的好。",
    "裂了。买主也快裂了。",
    "垫桌脚，稳。",
    "里头还是石头，很专一。",
    "不要紧，压泡菜正好。",
    "掌声给石头，它第一次上台。",
  ],
  gain: [
    "赚了！请喝汤！",
    "我就说它长得像有钱的。",
    "今晚谁请客？我随便问问。",
    "他笑得连灯都亮了一格。",
  ],
  loss: [
    "别哭，眼泪也洗不绿它。",
    "这叫交学费，学校在隔壁。",
    "摸摸狗就好了，门口有。",
    "明天的石头还不认识你，放心。",
  ],
} satisfies Record<string, readonly string[]>;

/** What has been said at each turn, the last words at the end. */
const saidOf = transientState((_: GameServer) => ({}) as Record<string, number[]>);

const snatch = alarm<[username: string, stoneId: string, price: number]>(
  "gambleStoneSnatch",
  (server, [username, stoneId, price]) => {
    const buyer = server.findPlayer(username);
    if (!buyer || server.settings.idleResidents) return;
    grant(buyer, [["GOLD", price]]);
    server.act(buyer, eCmdType.gambleStone2, [price], [stoneId]);
  },
);

/** When one of them will buy the stone, and for how much, if anybody does. */
export function purchaseOf(
  chance: Chance,
  { gsId, sT }: Pick<GambleStoneData, "gsId" | "sT">,
  cfg: VQGambleStoneSettingTbl,
): { time: number; price: number } | undefined {
  if (chance.random() >= BUYING_CHANCE) return undefined;
  const least = Math.ceil(cfg.auctiontime * LEAST_PATIENCE);
  const time = sT + chance.int(least, cfg.auctiontime - 1);
  return { time, price: priceAt(VQGambleStoneTbl.getCfg(gsId)!, cfg, sT, time) };
}

/** The residents in the hall buy what nobody snatches from them, and have something to say to each turn. */
export function inspire(server: GameServer, stone: GambleStoneData | null, setId: number): void {
  if (!stone) return;
  const cfg = settingsOf(setId);
  const guests = regulars(server, cfg.participate, cfg.playernumber);
  if (guests.length === 0) return;
  const chance = crowdChance(server);
  if (stone.stage === Stage.Sale) {
    const purchase = purchaseOf(chance, stone, cfg);
    const { username } = chance.pick(guests);
    if (purchase) snatch(server, purchase.time, [username, stone.stoneId, purchase.price]);
  }
  if (visitors(server).length === 0 || chance.random() > REMARK_CHANCE) return;
  const turn = turnOf(stone);
  if (!turn) return;
  const speaker = chance.pick(guests.filter(({ username }) => username !== stone.username));
  const text = draw({ chance }, (saidOf(server)[turn] ??= []), words[turn]);
  if (text) remark(speaker, enumChatType.gambleStone, text);
}

function turnOf(stone: GambleStoneData): keyof typeof words | undefined {
  if (stone.stage === Stage.Sale) return "sale";
  if (stone.stage === Stage.Show) return isGain(stone) ? "gain" : "loss";
  const sign = stone.signs.at(-1);
  if (sign === undefined || stone.stage === Stage.End) return undefined;
  return isGoodSign(sign) ? "good" : "bad";
}
