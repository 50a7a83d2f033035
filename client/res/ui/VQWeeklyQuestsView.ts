/*
 * Fills the shared activity page with the weekly title and countdown.
 */
import { component } from "../../../engine";
import { activityPage } from "./VQTask";

export const UI_VQWeeklyQuestsView = component(
  "VQWeeklyQuestsView",
  "VQWeeklyQuestsView",
  activityPage("本周活跃", "本周还剩 {time}", {}),
);
