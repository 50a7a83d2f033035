import type { Sketch } from "./sketch";

/** Chambers that any land can have. One enters from the right or from below and leaves to the left or upwards. */
export const chambers: Sketch[] = [
  {
    name: "灯下柱廊",
    text: `
#W#T#
#p.....
T...p..
#..l.*.
#......
 p....p
 ..j...
`,
  },
  {
    name: "水沟上的石墩",
    text: `
##T##
#....j.
#.l....
T...*..
 ~~o~~~
 ......
 .r...b
`,
  },
  {
    name: "塌了一角",
    text: `
#T##
#.....n
#..l...
T....*.
#xx...j
 xx...b
   .m..
`,
  },
  {
    name: "曲尺房",
    text: `
##T#
#r...j.
T...l*.
#......
#...
 m..
 ..j
`,
  },
  {
    name: "一汪静水",
    text: `
#T##
#......
T.~~~..
#.~~~*.
#.~~~..
 l.....
 .....m
`,
  },
  {
    name: "老库房",
    text: `
##W#
#cc..j.
#c.....
T..l.*.
#.....j
 .j....
 c....c
`,
  },
  {
    name: "上锁的门",
    text: `
##G#
#./...b
T......
#..l.*.
#......
 k.....
 ......
`,
  },
  {
    name: "荒园子",
    text: `
#W##
#t.b...
#......
T..l..t
#..*..m
 b.....
 ...b..
`,
  },
  {
    name: "断桥",
    text: `
#T##
#...r..
#..l...
T....*.
#xxoxxx
 xxoxxx
 b....n
`,
  },
  {
    name: "长廊",
    text: `
#T#
#...p
#..*.
T....
#.l..
#...p
#....
 p...
 ....
`,
  },
  {
    name: "乱石滩",
    text: `
##T#
#r...r.
#....r.
T.l*...
#....r.
 r.....
 ..r..r
`,
  },
  {
    name: "供桌",
    text: `
##T#
#i.a...
#......
#...*.i
T......
 ......
 j....b
`,
    things: { a: "altar" },
  },
  {
    name: "枯井",
    text: `
#T##
#.....t
T......
#..w.*.
#i.....
 ......
 b....m
`,
    things: { w: "well" },
  },
  {
    name: "歇脚处",
    text: `
##T#
#k.....
#......
T.lqq*.
#......
 ......
 .n...r
`,
    things: { q: "cushion" },
  },
  {
    name: "悬台",
    text: `
 T#
#..j..
#......
T..l.*.
#m.....
 .....r
  .b..
`,
  },
  {
    name: "水心台",
    text: `
#W#T
#......
#.~~~..
T.~t~*.
#.~~~..
 i.....
 .....i
`,
  },
  {
    name: "机关房",
    text: `
#T##
#..v...
#......
T.^.^*.
#......
 ^..^..
 i....j
`,
    things: { v: "leverOn" },
    sound: 10128,
  },
  {
    name: "倒了的柱子",
    text: `
##T#
#..p...
#r.....
T..l.r.
#...*..
 .r....
 ....p.
`,
  },
  {
    name: "半亩田",
    text: `
#W##
#mmm...
#......
#mmm*..
T......
 mmm.l.
 ......
`,
  },
  {
    name: "两座小岛",
    text: `
#T#
#..b.
T.l..
#..*.
 ~o~~
 .....
 ...j.
 .....
`,
  },
  {
    name: "罐子铺",
    text: `
#T###
#.jjj..
T......
#..l*..
#j.....
 j....j
 ......
`,
  },
  {
    name: "看门的两位",
    text: `
##G##
#k./k..
#......
T...*..
#i....i
 ......
 .....n
`,
  },
  {
    name: "拐角的灯",
    text: `
#T#
#......
#.r..*.
T...l..
#.......
 j....b.
   .m..
`,
  },
  {
    name: "四方亭",
    text: `
#W#T
#p...p.
#......
T..l.*.
#......
 p...p.
 ......
`,
  },
];
