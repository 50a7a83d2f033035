/*
 * Runs the skill window inside a started game and checks it by the texts on screen, the cells'
 * states and the view's own stack. The tests cover the way through links and back, a trait's
 * levels, an unknown id, the filling of descriptions, and the links in the tables. Some rest on
 * real table rows, so a change to those can fail them without any change in the view.
 */
import { expect, onTestFinished, test } from "vitest";
import { stage, tap, textsOnScreen } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { startGame } from "../../../../testing/startGame";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQSkillClientTbl, VQSkillTbl } from "../../tbl";
import { onLinkSkill } from "../../utils/VQViewUtils";
import { SkillTipsStyle } from "../Tips/records/skills";
import { PetMgr } from "../VQPet/PetMgr";
import { openSkillTip } from "../VQPet/petLists";
import { fillSkillText } from "../VQPet/skillText";

const [A, B, C, LEAF, TRAIT] = [10101, 10102, 10112, 10111, 19931];
const [RETURNING, BURNING] = [10452, 1202];

const skillView = () => FGUIManager.ins.getActivePanel(UINameConst.VQTipsSkillView.uiName);

/** The link fills the line, so that a tap on the text hits it. */
function link(from: number, to: number): void {
  // The text is changed in the shared table row, so it is put back when the test ends; otherwise
  // later tests would read the made-up link.
  const row = VQSkillClientTbl.getCfg(from) ?? { desc: "" };
  const { desc } = row;
  row.desc = `{@${to}|${"链".repeat(18)}}`;
  onTestFinished(() => void (row.desc = desc));
}

test("links lead on in one window, and taps outside lead back and out", async () => {
  await startGame();
  link(A, B);
  link(B, C);
  link(C, LEAF);
  onLinkSkill(String(A));
  const view = await until(skillView);
  await play(400);
  const { m_skill1, m_skill2 } = view.ui;
  // The first skill was asked for and has the icon style, the linked ones the plain style, hence
  // m_skill1 once and then m_skill2. The third tap reaches LEAF, which is told in a line and never
  // joins the stack, so C stays current and the taps outside give B, A and a closed window.
  for (const style of [m_skill1, m_skill2, m_skill2]) tap(style.m_desc);
  expect(textsOnScreen()).toContain("皮糙肉厚: 生命提高10%。");

  const shown = [0, 1, 2].map(() => {
    stage.input.tap(20, 20);
    return skillView()?._currentSkill?.skillId;
  });
  expect(shown).toEqual([B, A, undefined]);
});

test("a trait at level 3 has three levels unlocked, and from the sixth one big star", async () => {
  await startGame();
  onLinkSkill(`${TRAIT},3,1`);
  const { cells } = (await until(skillView)).ui.m_skill1.m_lvs;
  expect(cells.map((cell) => cell.m_state.selectedIndex)).toEqual([1, 1, 1, 0, 0, 0, 0]);
  expect(cells.map((cell) => cell.m_starNum.selectedIndex)).toEqual([0, 0, 0, 0, 0, 1, 1]);

  // Another player's has no list, and tells its own level.
  openSkillTip(TRAIT, 3, SkillTipsStyle.Trait, false);
  expect(textsOnScreen().join()).toContain("攻击提高1.5%");
});

test("an unknown skill closes the window", async () => {
  const { errors } = await startGame();
  onLinkSkill(7);
  // The window closes right after the error is logged, so the error is what to wait for.
  await until(() => errors.length > 0);
  expect([errors.splice(0), skillView()]).toEqual([["There is no skill 7"], undefined]);
});

test("a description takes its level's value, and every one in the tables can be filled", async () => {
  await startGame();
  const template = "{skillEffect.91020.basePoint%}";
  // Level 0 reads like level 1, and a level as high as 99 still gets a value.
  expect([0, 1, 2, 99].map((level) => fillSkillText(template, level))).toEqual([
    "60%",
    "60%",
    "63%",
    "77.5%",
  ]);
  const texts = VQSkillClientTbl.getAllCfg().flatMap(({ id }) => [
    PetMgr.parseSkillDesc(id),
    PetMgr.parseSkillDesc(id, 9, true),
  ]);
  // A brace that is left over means a placeholder that nothing has filled.
  expect(texts.filter((text) => /[{}]/.test(text))).toEqual([]);
});

test("whoever reads a pet's skill can ask what a word means, and what another skill does", async () => {
  await startGame();
  const desc = (id: number) => VQSkillClientTbl.getCfg(id)?.desc ?? "";
  const links = VQSkillClientTbl.getAllCfg().flatMap((row) =>
    [...row.desc.matchAll(/\{@(\d+)\|/g)].map((match) => Number(match[1])),
  );
  // One with links of its own is shown as a skill.
  const dead = links.filter(
    (id) => !desc(id) || (desc(id).includes("@") && !VQSkillTbl.getCfg(id)),
  );
  // The count is checked too, since a pattern that matched no link would leave the list of dead
  // ones empty as well.
  expect([links.length > 0, dead]).toEqual([true, []]);

  onLinkSkill(`${RETURNING},3`);
  const view = await until(skillView);
  const { cells } = view.ui.m_skill1.m_star;
  expect(cells.map(({ m_style }) => m_style.selectedIndex)).toEqual([4, 4, 4]); // gold, as earned
  view.onLink(BURNING);
  expect(textsOnScreen().join()).toContain("灼烧: 每回合开始掉血，每层为点火者攻击的15%");
  view.onLink(10451);
  // BURNING was told in a line and left the stack alone; 10451 has links of its own, so it became
  // current and pushed RETURNING.
  expect(view._skillStack.map(({ skillId }) => skillId)).toEqual([RETURNING]);
});
