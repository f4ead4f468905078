-- What somebody has of the mining feast's things, in the run of a year: in another one he begins without any.
CREATE TABLE event_balance (
    player_id     text NOT NULL,
    resource_id   integer NOT NULL,
    run           integer NOT NULL,
    number        bigint NOT NULL,
    PRIMARY KEY (player_id, resource_id)
);
