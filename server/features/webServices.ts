import type { GameServer } from "../GameServer";

const MOST_LOGGED = 2000; // characters of one report: a message and the top of its stack

/** A notice without content names a row of "config/VQ_gamenotice.json", which the client holds. */
const NOTICES = [
  { guid: "welcome", title: "1", content: "", group: 1 },
  { guid: "promises", title: "3", content: "", group: 1 },
  {
    guid: "local-server",
    title: "关于本地服",
    content:
      "<p>这里是开在你自己机器上的本地服。</p>" +
      "<p>角色就存在这台机器上，<span style='color:#e24a32'>关了服务器也还在</span>，尽管放开了玩。</p>",
    group: 1,
  },
  { guid: "week", title: "2", content: "", group: 2 },
];

/** The notice service and the client log service. */
export function webServices(server: GameServer): void {
  server.onHttp("/api/notice", () => NOTICES.map((notice) => ({ ...notice, sT: server.openedAt })));
  server.onHttp("/log/setClientLog_vq", ({ body }) => {
    // Quoted, so that a report cannot steer the terminal or pose as a line of ours.
    console.warn("a client reports:", JSON.stringify(body.slice(0, MOST_LOGGED)));
  });
}
