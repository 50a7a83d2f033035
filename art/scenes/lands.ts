/*
 * Holds the colours of each land, from which floors and walls are painted. Stone and joint are
 * ramps of five colours written out from dark to light, while the cover is worked out from a
 * single colour by `rampOf`; trim and cap are plain colours that do not follow the light.
 */
import { type Ramp, rampOf } from "./light";

/**
 * The tables typed as a record over this union, here and in the materials, must have an entry for
 * each name, so a new land does not compile until its colours, floor, emblem, wall and roots
 * exist.
 */
export type Land = "tomb" | "forest" | "desert" | "snow" | "river" | "volcano" | "bamboo" | "sky";

export interface LandColours {
  /** Its stone, or what stands for stone there. */
  stone: Ramp;
  /** Between the stones. */
  joint: Ramp;
  /** What grows, drifts or lies on the stone. */
  cover: Ramp;
  /** Painted and inlaid bands. */
  trim: string;
  /** The tops of walls, always a little in the light. */
  cap: string;
}

export const lands: Record<Land, LandColours> = {
  tomb: {
    stone: ["#1F4A5E", "#4B5068", "#8E6152", "#D89A60", "#FFDD9C"],
    joint: ["#0D2634", "#1E2C3C", "#3D3A3A", "#6A4E38", "#7A5A38"],
    cover: rampOf("#8FA9A4"),
    trim: "#E9B64A",
    cap: "#4E8DA0",
  },
  forest: {
    stone: ["#1D4C4E", "#415B54", "#7B7550", "#C3A85C", "#F5E29A"],
    joint: ["#0C2A2A", "#1C3630", "#3A4030", "#5E5632", "#6E6436"],
    cover: rampOf("#7CB04A"),
    trim: "#B9D86A",
    cap: "#5E9A5A",
  },
  desert: {
    stone: ["#37485C", "#6E5A5E", "#AC7650", "#E6AE66", "#FFE6A8"],
    joint: ["#1C2C3C", "#40343C", "#6A4634", "#94663C", "#A87C4A"],
    cover: rampOf("#F0CC88"),
    trim: "#3FAFA4",
    cap: "#D9A35E",
  },
  snow: {
    stone: ["#2C5878", "#587490", "#94969C", "#D6BDA0", "#FFEBC6"],
    joint: ["#16364E", "#2E4A62", "#5A5E6C", "#8A7868", "#9C8A74"],
    cover: rampOf("#F4FBFC"),
    trim: "#7CCBF6",
    cap: "#E6F4F8",
  },
  river: {
    stone: ["#14545E", "#2E7470", "#6E926C", "#C6BE74", "#F8EDAC"],
    joint: ["#08323C", "#134A4A", "#3A5C46", "#6C6A40", "#7C7A48"],
    cover: rampOf("#8FE0C0"),
    trim: "#FFD24A",
    cap: "#3FA392",
  },
  volcano: {
    stone: ["#2E3444", "#55393F", "#8C4736", "#D87C40", "#FFC878"],
    joint: ["#14161F", "#2A1A20", "#4A2420", "#7A3A1E", "#8A4824"],
    cover: rampOf("#FF8A3C"),
    trim: "#FF9A3C",
    cap: "#6C5660",
  },
  bamboo: {
    stone: ["#34504A", "#655C4C", "#9C7444", "#D9A658", "#FFE29A"],
    joint: ["#182E2C", "#34302A", "#553A26", "#7E5428", "#8E642E"],
    cover: rampOf("#A9C65A"),
    trim: "#E24A32",
    cap: "#C9A24E",
  },
  sky: {
    stone: ["#3C6690", "#7488A8", "#B2A2AC", "#EBCCA8", "#FFF3D6"],
    joint: ["#224A70", "#4A5E80", "#84707C", "#B8906C", "#C8A67C"],
    cover: rampOf("#8FCB6A"),
    trim: "#F0BC4E",
    cap: "#D9E8F2",
  },
};

/**
 * `Object.keys` gives plain strings, hence the cast. The order is that of the table above, from
 * tomb to sky, so moving an entry moves it here too.
 */
export const landNames = Object.keys(lands) as Land[];
