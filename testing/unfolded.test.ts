/*
 * Resizes the stage while a window or the guild's map is already open, as when a phone is
 * unfolded, and checks that the layout follows. One test measures the ground of three windows
 * against the new width, the other compares the position of the names with that of the world.
 */
import { expect, test } from "vitest";
import { findNodes, stage, type UIObject } from "../engine";
import { FGUIManager, type UIInfo, UINameConst } from "../client/src/manager/FGUI";
import { world } from "../client/src/module/fakeWorld/scope";
import { VQGuildMapObjInfo } from "../client/src/module/VQGuildWorld/mgr/VQGuildMapObjInfo";
import { play } from "./bench";
import { startOnMainScreen } from "./mainScreen";
import { enterGuildMap, opened } from "./walking";

const UNFOLDED = { width: 1440, height: 2160 };
const unfold = () => stage.setSize(UNFOLDED.width, UNFOLDED.height);

test.each<{ view: UIInfo; ground: string }>([
  { view: UINameConst.VQGuildMineView, ground: "map" },
  { view: UINameConst.VQRelicsAreaExploreView, ground: "bg0" },
  { view: UINameConst.VQGuildMapView, ground: "ground" },
])("the ground of an open $view.uiName covers a phone that is unfolded", async (row) => {
  await startOnMainScreen({ inGuild: true });
  FGUIManager.ins.createOrOpenPanel2(row.view);
  const { ui } = await opened(row.view);
  await play(100);
  // The size changes only once the window is open, since one opened afterwards would be laid out
  // for the new width from the start.
  unfold();
  const [ground] = findNodes(({ name }) => name === row.ground, ui) as UIObject[];
  const { x, right } = ground.localToGlobalRect();
  // The ground may reach beyond the screen but not fall short: its left edge lies at 0 or less,
  // its right at 1440 or more.
  expect([x <= 0, right >= UNFOLDED.width]).toEqual([true, true]);
});

test("names stay above their tents on the guild's map when the phone is unfolded", async () => {
  await startOnMainScreen({ inGuild: true });
  await enterGuildMap();
  unfold();
  // Names and tents keep together only if the container of the names has the same origin as the
  // root of the world.
  const { x, y } = VQGuildMapObjInfo.ins.container!;
  expect([x, y]).toEqual([world().root.x, world().root.y]);
});
