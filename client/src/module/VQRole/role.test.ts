/*
 * Walks through the role view as a player would, mostly by tapping the texts on the screen, and
 * checks where he ends up: on which tab, over which page, and with which skill in his fights. Each
 * test starts from the main screen.
 */
import { expect, test } from "vitest";
import { tapText, textsOnScreen } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { enterByHead } from "../../../../testing/role";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { opened, tapThrough } from "../../../../testing/walking";
import { SkillPos } from "../../../message/enums";
import { SkillMSG } from "../../../message/game/SkillMSG";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { UINameConst } from "../../manager/FGUI";
import { getHeroSkills } from "../combat/combat-player/heroSkills";
import { RoleTabEnum } from "./VQRoleCtrl";

// The created player is refused the title tab: he stays on tab 1 and no page event is raised. The
// seasoned one reaches tab 0 with a single event.
test.each([
  { player: "created", tab: RoleTabEnum.Role, raised: [] },
  { player: "seasoned", tab: RoleTabEnum.CLv, raised: [RoleTabEnum.CLv] },
] as const)(
  "a tap on the title tab leaves a $player player on tab $tab",
  async ({ player, tab, raised }) => {
    await startOnMainScreen({ player });
    const heard: RoleTabEnum[] = [];
    E.ins.on(EventName.ROLE_MAIN_VIEW_PAGE_CHANGED, heard, (page) => heard.push(page));
    await enterByHead("头衔");
    const { ui } = await opened(UINameConst.VQRoleView);
    expect([ui.m_c1.selectedIndex, heard]).toEqual([tab, raised]);
  },
);

test("the name of each tab stands over its page", async () => {
  await startOnMainScreen();
  await enterByHead();
  // The role page is the default one and comes last, so that it too is reached by a change of tab.
  for (const name of ["头衔", "天赋", "礼包", "角色"]) {
    await tapThrough(name);
    await play(400);
    expect([name, textsOnScreen().filter((text) => text === name).length]).toEqual([name, 2]);
  }
});

test("of two skills of a position, the chosen one goes into the fights", async () => {
  const { network } = await startOnMainScreen({
    prepare: ({ data }) =>
      void data.skillArr.push(
        SkillMSG.with({ id: 62961, pos: SkillPos.Skill12, equip: 1 }),
        SkillMSG.with({ id: 63825, pos: SkillPos.Skill12 }),
      ),
  });
  const fightsWith = (id: number) => getHeroSkills(DC.selfVo).some((skill) => skill.id === id);
  // The second tap shuts the panel again, so there must be no "使用" left to tap.
  await enterByHead("更换", "更换");
  expect(() => tapText("使用")).toThrow();
  await tapThrough("更换");
  // He may take his time: auto exploration puts on better pieces behind the page.
  const power = DC.getHeroPower();
  // Redraws the page; the panel has to survive this, since the next tap falls inside it.
  E.ins.event(EventName.VQ_COMBAT_POWER_CHANGED, [power, power]);
  // Back at the one in use before the other is answered, he keeps it.
  network.isHeld = true;
  // While the first request is unanswered, `isAsking` lets the tap on the skill in use through as
  // a second request.
  await tapThrough("使用", "使用中");
  network.isHeld = false;
  await play(400);
  expect(fightsWith(62961)).toBe(true);
  await tapThrough("更换", "使用");
  await until(() => fightsWith(63825));
  await play();
  expect(fightsWith(62961)).toBe(false);
});
