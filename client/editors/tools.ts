import type { DisplayNode } from "../../engine";
import type { DuiContext } from "./dui";

/** Sets the editor up, which then runs on every frame for the rest of the page's life. */
export type EditorEntry = (root: DisplayNode, dui: DuiContext) => unknown;

export interface Tool {
  title: string;
  load(): Promise<EditorEntry>;
}

/** By the name in the address: `editors.html?tool=combat`. */
export const tools: Record<string, Tool> = {
  combat: {
    title: "战斗编辑器",
    load: () => import("./combat").then((module) => module.superCombatEditor),
  },
  skill: {
    title: "技能与Buff编辑器",
    load: () => import("./skill").then((module) => module.superSkillEditor),
  },
  skeleton: {
    title: "骨骼元数据编辑器",
    load: () => import("./skeleton").then((module) => module.spineEditor),
  },
  height: {
    title: "角色身高对比",
    load: () => import("./height").then((module) => module.actorHeightEditor),
  },
  preview: {
    title: "技能预览",
    load: () => import("./preview").then((module) => module.actorPreview),
  },
  replay: {
    title: "战斗回放编辑器",
    load: () => import("./replay").then((module) => module.combatReplayEditor),
  },
};
