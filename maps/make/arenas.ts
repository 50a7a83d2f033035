/*
 * Draws rooms as text, with a legend in `things` that turns letters into props or marks, for the
 * places where a walk stops for a fight or a chest. boss() uses the arena of its land as the last
 * chamber of its trail. wanted() and treasure() pick a clearing or a vault by the land's index
 * modulo the length of the list, so adding or reordering entries there changes which land gets
 * which drawing.
 */
import type { Land } from "../../art/scenes/lands";
import type { Sketch } from "./sketch";

const marks = { B: "@boss", C: "@chest" };

/** Where the boss of a chapter waits; one comes from the right or from below. */
export const arenas: Record<Land, Sketch> = {
  bamboo: {
    name: "全村的灶台",
    text: `
##T##T
#s..s...t
#..l..l..
T...B...j
#........
#...*...j
T........
 t......t
 ..j.....
`,
    things: { ...marks, s: "stove" },
    bubble: 13,
  },
  tomb: {
    name: "长明灯座",
    text: `
##T#T#
#p.....p.
#..l.l...
T...B....
#p......p
T...*....
#........
 p......p
 ...j.....
`,
    things: marks,
    bubble: 2,
  },
  forest: {
    name: "古树的根",
    text: `
#W##W#
#t.....t.
#..m.m...
W.l.B.l.m
#........
#t..*....
#.......t
 ..m.....
 ....t...
`,
    things: marks,
    bubble: 3,
  },
  desert: {
    name: "沙子漏下去的地方",
    text: `
##T##
#p.....p.
#..l.l...
T...B...x
#.......x
#...*....
T........
 xx.....t
 xx..b...
`,
    things: marks,
    bubble: 12,
  },
  snow: {
    name: "冬眠殿",
    text: `
#T###T
#.......k
#..l.l...
T.~.B.~..
#.~...~..
#...*....
#k......k
 ........
 ...t....
`,
    things: marks,
    bubble: 14,
  },
  river: {
    name: "龙骨船坞",
    text: `
##T##T
#~~~~~~..
#~.l.l..~
T~..B...~
#~......~
#~..*...~
T.......~
 .t....~~
 .....~~~
`,
    things: marks,
    bubble: 11,
  },
  volcano: {
    name: "大灶膛",
    text: `
#T##T#
#.......p
#.~~l....
T.~~.B...
#.~~l....
#....*...
T........
 ~~.....j
 ~~~~....
`,
    things: marks,
    bubble: 13,
  },
  sky: {
    name: "云上的柜台",
    text: `
 ##W##
#p.....p.
#..l.l...
W...B....
#........
#p..*...p
 ........
 t......t
   ....
`,
    things: marks,
    bubble: 10,
  },
};

/** Where somebody stands beside his own wanted poster. */
export const clearings: Sketch[] = [
  {
    name: "告示贴在本人旁边",
    text: `
#T##T
#.a....t
#...l...
T..B....
#.......
#...*..b
 .......
 ....m..
`,
    things: { ...marks, a: "noticeBoard" },
  },
  {
    name: "还没收拾的赃物",
    text: `
##T##
#a.e...j
#....l..
T..B....
#.......
#..*...t
 .......
 b...c..
`,
    things: { ...marks, a: "cart", e: "chest1Open" },
  },
  {
    name: "躲雨的棚子",
    text: `
#T##W
#.e....t
#....l..
W..B....
#.......
#r..*...
 .......
 ..b....
`,
    things: { ...marks, e: "pavilion" },
  },
];

/** Small rooms with one large chest, beside which one stops, not before it. */
export const vaults: Sketch[] = [
  {
    name: "钱币铺的地",
    text: `
##G#
#$.....
#.lC..$
T......
#.$*...
 .....$
 ......
`,
    things: { ...marks, $: "coins" },
  },
  {
    name: "一箱好的，三箱空的",
    text: `
#T##
#......
T.e.u..
#..lC..
#.e....
 ...*..
 ......
`,
    things: { ...marks, e: "chest1Open", u: "chest2Open" },
  },
  {
    name: "水里的小岛",
    text: `
#T##
#~~~~..
T~.l..~
#~..C.~
#~....~
 ~..*.~
 ..~~~~
`,
    things: marks,
  },
  {
    name: "守着箱子睡着了",
    text: `
##T#
#k...k.
#..Cl*.
T......
#k.....
 ....q.
 ......
`,
    things: { ...marks, q: "cushion" },
  },
];
