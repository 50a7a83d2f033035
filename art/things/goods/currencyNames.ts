import type { currencies } from "./currencies";

/** The words by which a name tells a currency; words in capitals are keys. */
export const currencyNames: Record<keyof typeof currencies, string> = {
  coin: "GOLD 金币 银币 铜币 铜钱 钱 币 银两 文钱",
  jade: "MONEY 玉币 灵玉 仙玉 美玉 宝玉 玉 翡翠",
  coinString: "贯 钱串 串钱",
  pawCoin: "WBB 汪汪币 汪币 狗牌 爪币",
  starCoin: "积分 星币 点数 分数",
  swordCoin: "荣誉 功勋 战功 竞技币 战币 军功 威望",
  flagCoin: "贡献 团币 帮贡 建设值 声望 功绩",
  soulCoin: "魂币 冥币 缚灵值",
  smileCoin: "欢乐币 喜币 友情点 友情币 友情",
  crownCoin: "王者币 巅峰币 赛季币 天梯币",
  compassCoin: "CAVEGOLD 探险币 探索币 远征币 洞府币 迷宫币",
  hornCoin: "讨伐币 首领币 悬赏币 狩猎币",
  dragonCoin: "DRAGON 龙币",
  guessCoin: "竞猜币",
  experience: "EXP 经验 历练 阅历 修为",
  activeness: "ACTIVE 活跃 活跃度 活力",
};
