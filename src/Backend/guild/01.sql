CREATE TABLE guild (
    guild_id      integer PRIMARY KEY,
    guild_name    text NOT NULL,
    -- no two guilds have the same, whatever the case
    name_key      text NOT NULL UNIQUE,
    guild_des     text NOT NULL,
    guild_level   integer NOT NULL DEFAULT 1,
    exp           integer NOT NULL DEFAULT 0,
    max_member    integer NOT NULL,
    is_need_request boolean NOT NULL DEFAULT FALSE,
    sublead_number integer NOT NULL DEFAULT 0,
    avatar_id     integer NOT NULL,
    power_require integer NOT NULL,
    name_change_time integer NOT NULL DEFAULT 0,
    guild_total_bonus real NOT NULL DEFAULT 0,
    is_premium    boolean NOT NULL DEFAULT FALSE
);

CREATE TABLE guild_member (
    member_id     text PRIMARY KEY,
    guild_id      integer NOT NULL DEFAULT -1,
    role          integer NOT NULL DEFAULT 0,
    member_power  bigint NOT NULL DEFAULT 0,
    avatar_id     integer NOT NULL DEFAULT 0,
    activity_point real NOT NULL DEFAULT 0,
    current_device_id text NOT NULL DEFAULT '',
    is_online     boolean NOT NULL DEFAULT FALSE,
    guild_boss_damage bigint NOT NULL DEFAULT 0,
    daily_boss_damage bigint NOT NULL DEFAULT 0,
    biggest_daily_boss_damage bigint NOT NULL DEFAULT 0,
    card_code     text NOT NULL DEFAULT '',
    pet_code      text NOT NULL DEFAULT '',
    apply_available_time bigint NOT NULL DEFAULT 0,
    last_time_online bigint NOT NULL DEFAULT 0,
    time_enter_guild bigint NOT NULL DEFAULT 0,
    last_guild_id integer NOT NULL DEFAULT -1
);
CREATE INDEX guild_member_of ON guild_member (guild_id);

CREATE TABLE guild_apply (
    guild_id      integer NOT NULL,
    member_id     text NOT NULL,
    PRIMARY KEY (guild_id, member_id)
);
CREATE INDEX guild_apply_of ON guild_apply (member_id);

CREATE TABLE guild_history (
    guild_id      integer NOT NULL,
    created_time  bigint NOT NULL,
    member_name   text NOT NULL,
    action        integer NOT NULL,
    action_value  integer NOT NULL DEFAULT 0,
    member_name_2 text NOT NULL DEFAULT ''
);
CREATE INDEX guild_history_of ON guild_history (guild_id, created_time);
