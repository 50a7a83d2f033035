/*
 * Checks how the game server's reply is read: whether it admits the account, what is left of a
 * refusal's role list, and how such a list fills the login data. That data is shared, so the steps
 * of the second test build on one another and must keep their order.
 */
import { expect, test, vi } from "vitest";
import { zvCfg } from "../../cfg/zvCfg";
import { loginG2C } from "../../message/envelope";
import { LoginViewCtrl } from "../login/ctrl/LoginViewCtrl";
import { zvgameconfig } from "../login/zvgameconfig";
import { CharVo } from "./CharVo";
import { checkGameServer } from "./login-logic";

vi.spyOn(console, "warn").mockImplementation(() => {});
vi.spyOn(console, "debug").mockImplementation(() => {});

// The notice mark must be the whole first word: "999 停机" is cut from the list, "9990 x" stays. The
// real-name mark refuses even a reply with `res` true, but only while `isCheckPlayer` is set.
test.each([
  { res: false, role: '["a","999 停机"]', admits: false, left: '["a"]' },
  { res: false, role: '["a","9990 x"]', admits: false, left: '["a","9990 x"]' },
  { res: false, role: "", admits: false, left: "" },
  { res: true, errOrkey: "x[需要实名验证]", isCheckPlayer: true, admits: false, left: "" },
  { res: true, errOrkey: "x[需要实名验证]", isCheckPlayer: false, admits: true, left: "" },
])("the game server's reply %o", ({ admits, left, isCheckPlayer = false, ...fields }) => {
  zvCfg.isCheckPlayer = isCheckPlayer;
  const reply: loginG2C = Object.assign(new loginG2C(), fields);
  expect([checkGameServer(reply), reply.role]).toEqual([admits, left]);
});

test("only a list changes the login data, and only one of exactly four is a new account", () => {
  const after = (role: string) => {
    LoginViewCtrl.setNewEnter(role);
    const { serverTime, roleDatas } = zvgameconfig.LoginVo;
    return [LoginViewCtrl.isNewEnter, serverTime, roleDatas.map(({ lv, ID }) => [lv, ID])];
  };
  // Five elements are a head of four, whose last is the time 7, and one role. `toEqual` takes NaN
  // as equal to NaN.
  expect(after('["","","","7","0 Ann  1 5 3 0 x"]')).toEqual([false, 7, [[5, NaN]]]);
  expect(after('{"0":1}')).toEqual([false, 7, [[5, NaN]]]);
  expect(after('["","","","8"]')).toEqual([true, 8, []]);
  // Three elements hold no time, which then reads as 0, and do not make a new account.
  expect(after('["","",""]')).toEqual([false, 0, []]);
});

test("in the server choice's roles a 0 takes the default", () => {
  expect(Object.values(new CharVo("2 Ann 0 0 0 0 0 0"))).toEqual([2, "Ann", 1, 1, 1, 1, 0, 0]);
});
