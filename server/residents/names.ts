import type { Chance } from "../../engine/core";

/** With what a guild puts before them, some are as long as a name may be: every row has to hold them. */
const WHOLE_NAMES = `摸鱼校尉 半盏茶 阿橘 夜里不点灯 南山有鹿 铲子借我明天一定还 汤里有湖
  狗比我强 再挖一铲 先吃饭吧 路痴本痴又走错 请字门门童 一觉三百年 灯油半价 三楼半住客从不收信
  不还也得还 小黄的饭碗 井底看星星 今晚早点睡 满仓 青禾 晚棠 老铜钱 阿芒 听雨 团子 十三 白露
  大橘为重 风起竹溪 云深不知灯在哪 桂花糕 一只纸鸢 过路的 糖炒栗子 欧气借点 慢慢走 北窗
  二两月光 卖伞的蘑菇`.split(/\s+/);
const HABITS =
  "提灯 迷路 赖床 捞月 听潮 拾星 打盹 煮茶 踏雪 数钱 摸黑 追风 看云 偷笋 晒书 敲钟".split(" ");
const BEINGS = "小狐 书生 掌柜 老猫 少侠 姑娘 的鱼 道人 阿七 的鹅 郎中 船夫 小僧 大王".split(" ");

/** So many names, no two alike. */
export function drawNames(chance: Chance, count: number): string[] {
  const joined = chance.shuffle(HABITS.flatMap((habit) => BEINGS.map((being) => habit + being)));
  return chance.shuffle([...WHOLE_NAMES, ...joined].slice(0, count));
}
