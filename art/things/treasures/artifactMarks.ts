/** What tells antiques of one kind apart: the colour of their land, and one thing that is their own. */
import { hash } from "../../svg";
import {
  azure,
  bone,
  cinnabar,
  copper,
  gold,
  ice,
  leaf,
  type Material,
  material,
  rose,
  silver,
  slate,
  violet,
} from "../brush";
import { type Mark, marked } from "../marks";

/**
 * Each entry pairs a tone with the names that belong to it and the mark of each name. An undefined
 * tone leaves the piece in its own material. The order and the length matter: names listed nowhere
 * are spread over the 13 entries by hash, so inserting or moving an entry recolours them.
 */
const lands: [Material | undefined, Partial<Record<string, Mark>>][] = [
  [
    undefined,
    {
      迟到的铜钟: "clock",
      竹简柜铜锁盒: "lock",
      会叹气的玉璧: "sigh",
      哑巴编钟: "hush",
      半盏宫灯: "half",
      醉虎符: "cup",
      石牛的鼻环玉: "ring",
      沉香炉: "smoke",
      站岗陶俑: "flag",
    },
  ],
  [
    violet,
    {
      蘑菇瓷枕: "mushroom",
      打呼木面具: "snore",
      伞骨铜树: "umbrella",
      九尾凤钗: "tail",
      空账本画卷: "blank",
      狐影铜镜: "tail",
      驮碑龟甲: "stele",
      断句石碑: "crack",
      磨秃石砚: "brush",
    },
  ],
  [
    azure,
    {
      晕船龙玦: "swirl",
      船票刀币: "ticket",
      盐渍酒爵: "salt",
      提线面具: "strings",
      独角戏方鼎: "masks",
      掉漆三彩马: "paint",
      双面铜镜: "twin",
      赝品青花瓶: "price",
      盖错的玉印琮: "seal",
    },
  ],
  [
    leaf,
    {
      赊火宫灯: "firefly",
      利息刀币: "coin",
      摆渡三彩马: "boat",
      打滚陶俑: "mud",
      翻面铜镜: "turn",
      吐泡酒爵: "bubbles",
    },
  ],
  [
    ice,
    {
      倒流青瓷瓶: "wave",
      逆水龙玦: "fish",
      回头玉蝉: "turn",
      报错喜铜钟: "drum",
      道贺面具: "joy",
      喜字凤冠: "joy",
    },
  ],
  [
    slate,
    {
      点名漆匣: "tick",
      答到陶俑: "talk",
      缺席虎符: "bandage",
      数羊瓷枕: "sheep",
      守夜宫灯: "moon",
      失眠凤冠: "eyes",
    },
  ],
  [
    copper,
    {
      掉队三彩马: "steps",
      走散虎符: "steps",
      迎风酒爵: "wind",
      讲理石碑: "talk",
      没吵赢的古剑: "bandage",
      公道铜镜: "scales",
    },
  ],
  [
    gold,
    {
      海市画卷: "mirage",
      讲价刀币: "talk",
      解渴青瓷瓶: "drop",
      搬家漆匣: "house",
      压箱玉璧: "chest",
      乔迁方鼎: "bowl",
    },
  ],
  [
    bone,
    {
      空壳甲骨: "shell",
      听海瓷枕: "ear",
      漏风面具: "hole",
      跑调编钟: "note",
      领唱玉蝉: "note",
      合唱陶俑: "notes",
    },
  ],
  [
    cinnabar,
    {
      冒烟香炉: "smoke",
      烫手刀币: "flame",
      消气玉琮: "breath",
      灶王面具: "pot",
      糊底方鼎: "soot",
      掌火宫灯: "flame",
    },
  ],
  [
    silver,
    {
      赖床瓷枕: "quilt",
      忘响铜钟: "hush",
      裹被陶俑: "quilt",
      冬眠龟甲: "snore",
      呵气铜镜: "breath",
      霜花凤冠: "flake",
    },
  ],
  [
    material("#C8CCFF", "#6F78D8", "#343A94"),
    {
      捞月酒盏: "moon",
      水中玉璧: "ripple",
      圆缺画卷: "half",
      衔星龙玦: "star",
      星落石砚: "star",
      指路铜树: "arrow",
    },
  ],
  [
    rose,
    {
      欠条画卷: "debt",
      涨价刀币: "up",
      赖账虎符: "deny",
      只进不出漆匣: "inward",
      没影子的铜镜: "blank",
      九九九酒爵: "nines",
    },
  ],
];

/** The same drawing of another material. */
const recast = (drawing: string, from: Material, to: Material): string =>
  (["fill", "light", "main", "dark"] as const).reduce(
    (text, part) => text.replaceAll(`"${from[part]}"`, `"${to[part]}"`),
    drawing,
  );

/** `body`: what the kind is made of. */
export function asNamed(drawing: string, body: Material | undefined, name: string): string {
  // A listed name takes its own entry; another falls back on its hash, where 27 would give 27 % 13
  // = 1, the violet entry. In that case own has no such name, so the piece gets a tone but no
  // mark.
  const [tone, own] = lands.find(([, names]) => name in names) ?? lands[hash(name) % lands.length]!;
  // Celadon overrules the land: 解渴青瓷瓶 stands under gold but is cast in ice, and still keeps its
  // "drop" mark.
  const glaze = name.includes("青瓷") ? ice : tone;
  // Without a body or a tone the drawing passes through unchanged. Otherwise just the colours of
  // the body are swapped, so trim in other materials stays.
  const cast = body && glaze ? recast(drawing, body, glaze) : drawing;
  // The mark goes on after the recasting, so its own colours are not swapped.
  return own[name] ? marked(cast, own[name]) : cast;
}
