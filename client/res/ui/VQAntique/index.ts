export * from "./gains";
export * from "./parts";
export * from "./screens";
