import type { Land } from "../../art/scenes/lands";
import type { Sketch } from "./sketch";

/** Chambers in which somebody has left something behind: one for each line of a land. */
export const scenes: Record<Land, Sketch[]> = {
  bamboo: [
    {
      name: "笋汤还热着，三只碗",
      text: `
##T#
#s.j...
#......
T.uuu*.
#......
 .....t
 t.....
`,
      things: { s: "stove", u: "dogBowl" },
      bubble: 13,
    },
    {
      name: "把秋千让给了风",
      text: `
#W##
#t.....
#..w...
#....*.
T..a...
 ......
 i....t
`,
      things: { w: "swing", a: "ball" },
      bubble: 15,
    },
    {
      name: "告示：此处没有告示",
      text: `
#T#
#..t...
T......
#.a.e*.
#......
 i.....
 ....b.
`,
      things: { a: "noticeBoard", e: "mailPost" },
      bubble: 15,
    },
    {
      name: "竹林里住着一窝灯笼",
      text: `
#W##
#ti.t..
#......
#i.t.*.
#......
 t..i..
 .....t
`,
      bubble: 3,
    },
  ],
  tomb: [
    {
      name: "排了三百年的队",
      text: `
#T##
#.s....
#......
#k...*.
#k....l
 k.....
 k..q..
`,
      things: { s: "stove", q: "cushion" },
      bubble: 7,
    },
    {
      name: "棺材改的躺椅",
      text: `
##W#
#h.f...
#......
T.e..*.
#......
 ....u.
 j.....
`,
      things: { h: "bookcase", f: "floorLamp", e: "coffinOpen", u: "teaTable" },
      bubble: 3,
    },
    {
      name: "石狮子也养狗",
      text: `
##T#
#k.....
#..u...
T.l.a*.
#..e...
 ......
 h....j
`,
      things: { k: "lionStatue", u: "dogBowl", a: "ball", e: "boneToy", h: "kennel" },
      bubble: 17,
    },
    {
      name: "仙鹤在泡澡",
      text: `
##T#
#f.....
#.g....
T..u.*.
#......
 l.....
 .....r
`,
      things: { f: "foldingScreen", g: "craneStatue", u: "bathTub" },
      bubble: 6,
    },
  ],
  forest: [
    {
      name: "蘑菇围着坐垫开会",
      text: `
#W##
#t.....
#.mmm..
#.mqm*.
#.m.m..
 ......
 l....t
`,
      things: { q: "cushion" },
      bubble: 11,
    },
    {
      name: "熊的客厅",
      text: `
#W##
#t.f...
#......
#.s..*t
#..g...
 ......
 t....b
`,
      things: { f: "floorLamp", s: "sofa", g: "rug" },
      bubble: 3,
    },
    {
      name: "树上的信箱",
      text: `
##T#
#t.e...
#......
#.t..*.
T......
 .i...t
 b.....
`,
      things: { e: "mailPost" },
      bubble: 15,
    },
    {
      name: "帐篷里有人打呼",
      text: `
#T##
#......
#.e....
#...l*.
#......
 t.q...
 .....t
`,
      things: { e: "tent", q: "cushion" },
      bubble: 3,
    },
  ],
  desert: [
    {
      name: "沙上的船在等涨潮",
      text: `
#T##
#......
#.e....
#....*.
T..u...
 i.....
 .....b
`,
      things: { e: "boat", u: "fishBowl" },
      bubble: 15,
    },
    {
      name: "仙人掌排队打水",
      text: `
#T##
#.w....
#......
#.b..*.
#.b....
 .b..i.
 .b....
`,
      things: { w: "well" },
      bubble: 8,
    },
    {
      name: "只卖影子的摊",
      text: `
#T##
#......
#.e....
T....*.
#..q...
 l.....
 .....t
`,
      things: { e: "stall", q: "cushion" },
      bubble: 6,
    },
    {
      name: "埋到下巴的狮子",
      text: `
##T#
#r.....
#..k...
T..r.*.
#......
 l....r
 ..n...
`,
      things: { k: "lionStatue" },
      bubble: 16,
    },
  ],
  snow: [
    {
      name: "雪狗一家四口",
      text: `
#T##
#......
#.k.k..
T.a.k*.
#.k....
 ......
 l....t
`,
      things: { a: "basketBed" },
      bubble: 17,
    },
    {
      name: "澡盆冻成了镜子",
      text: `
##T#
#f.....
#......
T.u..*.
#......
 i.....
 ..q..t
`,
      things: { f: "foldingScreen", u: "bathTub", q: "cushion" },
      bubble: 12,
    },
    {
      name: "三座钟都睡过头",
      text: `
#T###
#.aaa..
T......
#..l.*.
#......
 ......
 q....t
`,
      things: { a: "clock", q: "cushion" },
      bubble: 14,
    },
    {
      name: "火边空着两个座",
      text: `
#W##
#t.....
#..q...
#.ql.*.
#......
 j.....
 .....k
`,
      things: { q: "cushion" },
      bubble: 16,
    },
  ],
  river: [
    {
      name: "台下坐着一排坛子",
      text: `
#####
#.fdf..
#......
#.jjj*.
T......
 .jjj..
 i.....
`,
      things: { f: "foldingScreen", d: "drum" },
      bubble: 3,
    },
    {
      name: "鱼缸在看海",
      text: `
#T##
#......
T..u.*.
#......
 q.....
 ~~o~~~
 ~~o~~~
`,
      things: { u: "fishBowl", q: "cushion" },
      bubble: 15,
    },
    {
      name: "靠了岸的床",
      text: `
##T#
#~~o...
#~~....
#~~e.*.
#~~....
 ~~..i.
 ~~....
`,
      things: { e: "basketBed" },
      bubble: 14,
    },
    {
      name: "船票售完，船还在",
      text: `
##T#
#e.....
#......
T.q..*.
#.q..a.
 ......
 l.....
`,
      things: { e: "noticeBoard", q: "cushion", a: "boat" },
      bubble: 8,
    },
  ],
  volcano: [
    {
      name: "大灶前的小板凳",
      text: `
#T##
#......
#.e....
T....*.
#..qq..
 ...u..
 j....j
`,
      things: { e: "forge", q: "cushion", u: "dogBowl" },
      bubble: 13,
    },
    {
      name: "热得箱子都开着盖",
      text: `
##T#
#a.....
#..e...
T....*.
#.u....
 ......
 l....r
`,
      things: { a: "chest1Open", e: "chest2Open", u: "chest3Open" },
      bubble: 6,
    },
    {
      name: "打铁的点子打成了鼓点",
      text: `
#T##
#.e....
#......
T.d.u*.
#..u...
 ......
 r.....
`,
      things: { e: "forge", d: "drum", u: "smallDrum" },
      bubble: 18,
    },
    {
      name: "岩浆边晒被子",
      text: `
##T#
#......
#qqq...
T....*.
#~~o~~~
 ......
 i....t
`,
      things: { q: "cushion" },
      bubble: 14,
    },
  ],
  sky: [
    {
      name: "晒在云边的枕头",
      text: `
#W##
#......
#.q.q..
#....*.
#.q.q..
 ......
 l....t
`,
      things: { q: "cushion" },
      bubble: 14,
    },
    {
      name: "星星退件处",
      text: `
##T#
#e.r...
#......
T.r..*.
#...r..
 ......
 i.....
`,
      things: { e: "mailPost" },
      bubble: 18,
    },
    {
      name: "滑梯通向云底",
      text: `
##T#
#t.....
#......
T.l..*.
#......
 .e....
 ....a.
`,
      things: { e: "slide", a: "ball" },
      bubble: 19,
    },
    {
      name: "九百九十九只杯子",
      text: `
#####
#.hhh..
#......
#.u..*.
T......
 ......
 l....j
`,
      things: { h: "curioShelf", u: "teaTable" },
      bubble: 19,
    },
  ],
};
