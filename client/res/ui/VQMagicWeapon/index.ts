export * from "./parts";
export * from "./screens";
export * from "./starUp";
