// The lighthouse cove at noon: what never changes, and what lives on its beach. x runs from -660 to 1740.
import {rnd,pick,times,each,sin,cos,lerp,pt,mix,tone,lit,M,G,lin,DOWN,body,path,line,oval,fade,at,blur,clip,stamp,poly,curve,sag,trace,scatter,blob,scallop,
  tube,leafPath,thicket,shrub,tuft,glow,ripple} from './shapes.mjs';

export const CORAL=['#FFB8A0','#FF6F5E','#D83C4C','#96263C'], AQUA=['#B8FAEC','#38CEC8','#1690A8','#125C78'], NAVY=['#78A8EC','#3864BC','#243C8C','#1A2864'],
  CHALK=['#FFFFFF','#FFF8EC','#D8C4D8','#94688C'], SAND=['#FFF0C0','#F8CC80','#D8945C','#9C5C3C'], CLIFF=['#FFE2B0','#F0AC7C','#B8706C','#80485C'],
  PALM=['#0E4C54','#147460','#2CA45C','#7CD058','#DCF484'];
// A shadow on sand is warm.
export const cast=(x,y,a,b=a*.34)=>blur(4,.36,oval(x,y,a,b,'#A05868'));
export const starfish=(x,y,r,m=CORAL)=>stamp('starfish'+m[1].slice(1),()=>path(curve(times(10,i=>[sin(i*36)*(i%2?8:20),-cos(i*36)*(i%2?8:20)]),true),body(m),m[3],2)
  +each(5,i=>oval(sin(i*72)*10,-cos(i*72)*10,1.7,1.7,'#FFF4E0'))+oval(0,0,2.4,2.4,'#FFF4E0'),x,y,r/20,rnd(-30,30));
export const shell=(x,y,r,m=M.blush)=>stamp('shell'+m[1].slice(1),()=>path('M-7 17L-5 11-19-1Q-22-10-13-12Q-11-20-4-17Q0-22 4-17Q11-20 13-12Q22-10 19-1L5 11 7 17Z',body(m),m[3],2)
  +line('M-3 10L-13-11M-1 10L-4-16M1 10L4-16M3 10L13-11',m[2],1.6),x,y,r/20,rnd(-25,25));
export const hibiscus=(x,y,r,m=CORAL)=>stamp('hibiscus'+m[1].slice(1),()=>each(5,i=>at(0,0,1,path('M0 0C-15-6-15-20-5-20Q0-23 5-20C15-19 13-6 0 0Z',lin([m[0],m[1],m[2]],DOWN),mix(m[2],m[3],.5),1.2),i*72))
  +oval(0,0,4,4,m[3])+line('M0 0Q3-5 8-8','#FFF0A0',2.4)+oval(8,-8,2.8,2.8,M.gold[1]),x,y,r/20,rnd(-50,50));
export const boulder=(x,y,a,b,m=CLIFF)=>{const j=()=>rnd(.88,1.1),p=[[-1,0],[-.92*j(),-.6*j()],[-.5*j(),-j()],[.35*j(),-j()],[.86*j(),-.62*j()],[1,0],[.5,.16],[-.45,.18]].map(([u,v])=>[x+u*a,y+v*b]),d=curve(p,true);
  return path(d,lin([m[1],lit(m,.35),m[2]],[.1,.1,.8,1]))+clip(d,fade(.45,path(poly([[x+a*.25,y-b*.66],[x+a*1.2,y-b*.8],[x+a*1.2,y+b],[x+a*.1,y+b],[x+a*.36,y-b*.2]]),m[2]))
    +path(blob(x-a*.16,y-b*.88,a*.8,b*.3,6,.1),lit(m,.92))+line(`M${pt([x-a*.8,y-b*.34])}q${pt([a*.3,b*.12])} ${pt([a*.7,b*.08])}`,m[2],2,.6))+line(d,m[3],2.4)};
const frond=(l,t,p)=>{const f=s=>[l*s,l*(.62*s*s-.46*s)],edge=(s,k)=>[f(s)[0],f(s)[1]+l*k*sin(s*180)];
  const notched=each([.78,.58,.38],s=>`L${pt(edge(s+.1,.15))} ${pt(edge(s+.03,.19))} ${pt(edge(s-.04,.07))} ${pt(edge(s-.02,.19))}`);
  return path(curve(trace(s=>edge(s,-.11)))+notched+`Q${pt(edge(.15,.24))} 0 0Z`,lin([tone(p,t+.2),tone(p,t-.16)],DOWN),tone(p,t-.42),2.4)+line(curve(trace(f)),tone(p,t+.34),2.4)};
const fan=(x,y,l,p,list)=>each(list,([d,a,t])=>at(x,y,[d,1],frond(l*rnd(.9,1.08),t,p),a*d));
export const palm=(x,y,h,lean,p=PALM)=>{const f=t=>[x+lean*t*t,y-h*t],[u,v]=f(1),w=h/26;
  return each(11,i=>{const [a,b]=f(i/11),[c,d]=f((i+1.1)/11),r=w*(1.15-i*.04);return path(`M${pt([a-r*.85,b])}Q${pt([a,b+r*.6])} ${pt([a+r*.85,b])}L${pt([c+r,d])}Q${pt([c,d+r*.5])} ${pt([c-r,d])}Z`,lin(M.wood.slice(0,3),[0,0,1,0]),M.wood[3],2)})
    +fan(u,v,h*.46,p,[[1,52,.36],[-1,52,.42],[1,-58,.6],[-1,-62,.72]])+each([[-1,1],[1,1.2],[0,1.9]],([a,b])=>oval(u+a*w,v+b*w,w,w,body(M.rust),M.rust[3],2))+fan(u,v,h*.5,p,[[1,18,.5],[-1,18,.62],[1,-20,.66],[-1,-22,.8]])};
const grass=(x,y,k,p=G.lime)=>stamp('grass'+p[1].slice(1),()=>tuft(3,0,60,tone(p,.25),8)+tuft(-3,2,46,tone(p,.5),7)+tuft(1,4,28,tone(p,.78)),x,y,k);
const flowering=(x,y,k,m,p=PALM)=>shrub(x,y,k,p)+each(scatter(5,x,y-6*k,38*k,26*k),([u,v])=>hibiscus(u,v,rnd(9,12)*k,m));
const cloud=(x,y,k)=>{const d=each([[-110,6,50,20],[-56,-16,46,38],[6,-44,52,56],[62,-12,48,38],[116,8,46,18],[0,10,140,17]],([u,v,a,b])=>`M${u-a} ${v}a${a} ${b} 0 1 1 0 1Z`);
  return at(x,y,k,path(d,'#C4E4FA')+clip(d,blur(5,1,at(-10,-14,1,path(d,'#FFFFFF')))))};
const house=(x,y,k,roof,wall=CHALK)=>at(x,y,k,path('M14 6V-52L50-64V-8Z',lit(wall,.15),wall[3],2)+path('M-46 0V-56L-16-82 14-52V6Z',lit(wall,.8),wall[3],2)+path('M-18-86L22-98 58-62 16-47Z',body(roof),roof[3],2)
  +tube('M-51-53L-18-85',3,roof)+path('M-24 2V-22a8 8 0 0 1 16 0V4Z',NAVY[1],NAVY[3],1.5)+oval(-16,-52,6,6,AQUA[1],AQUA[3],1.5)+path('M26-22v-18l12-4v18Z',NAVY[1]));
const dinghy=(x,y,k,m)=>at(x,y,k,fade(.5,oval(0,8,34,4,'#FFFFFF'))+path('M-26 0H28L18 10H-18Z',NAVY[1])+path('M2-3V-66Q26-36 26-3Z','#FFFFFF')+path('M-2-3V-54Q-20-30-24-3Z',m[1]));

const SHORE=[[-700,800],[-400,790],[-150,810],[10,890],[130,975],[330,1030],[520,1112],[760,1168],[1000,1160],[1200,1080],[1380,960],[1560,900],[1780,880]];
const shore=(dy,wave=0)=>curve(SHORE.flatMap((p,i)=>i?[[(p[0]+SHORE[i-1][0])/2,(p[1]+SHORE[i-1][1])/2+dy+wave],[p[0],p[1]+dy-wave]]:[[p[0],p[1]+dy]]));
const sea=()=>path('M-660 400H1740V1250H-660Z',lin([[0,'#48A4E4'],[.1,'#1678CC'],[.36,'#0C8CCC'],[.6,'#16BCD0'],[.85,'#4CDED4']],DOWN))
  +blur(30,.8,line(shore(-60),'#62E8D8',190))+blur(12,.9,line(shore(-6),'#CCFAE0',70))
  +fade(.22,path(each(90,()=>{const y=rnd(420,1000);return leafPath(rnd(-660,1740),y,rnd(.1,.24)*y,0,.06)}),'#0858B0'))
  +fade(.6,path(each(120,()=>{const y=rnd(410,960);return leafPath(rnd(-660,1740),y,rnd(.03,.07)*y,0,.08)}),'#E0FFFF'))
  +fade(.3,each(SHORE.slice(2,12),([x,y])=>each(scatter(13,x,y-84,130,52),([u,v])=>line(blob(u,v,rnd(20,32),rnd(8,12),6,.25),'#FFFFFF',2))));
const isles=()=>path('M820 402Q880 370 930 366Q980 330 1040 352Q1120 372 1200 402Z',lin(['#8CC8D4','#9CC4EC'],DOWN))+path('M-660 402V300Q-480 250-330 310Q-100 300 120 402Z',lin(['#8CCCC8','#9CC4EC'],DOWN))
  +dinghy(500,432,.55,M.gold)+dinghy(1130,500,.8,CORAL);
const surf=(x,y,a)=>path(scallop(x,y,a,a*.16,16),'#F0FFFF')+ripple(x,y+4,a*1.12,.5);
const headland=()=>path('M-700 520H-60V760H-700Z',CLIFF[2])+surf(310,694,150)+surf(90,726,150)+surf(478,690,40)
  +each([[-580,620,170,220],[-360,620,160,190],[-150,650,150,170],[30,680,130,130],[280,676,140,84]],p=>boulder(...p))
  +path(curve([[-700,400],[-480,386],[-280,424],[-100,476],[40,540],[200,580],[330,572],[392,604],[320,636],[180,630],[20,606],[-120,570],[-300,560],[-500,540],[-700,560]],true),lin(['#C4EC7C','#68BC5C'],DOWN),G.leaf[1],3)
  +line(curve([[-560,500],[-380,520],[-200,520],[-40,562],[120,596],[260,618]]),'#FFEDC0',14)
  +each([[-620,430,.8],[-420,420,.6],[-250,450,.55],[-70,508,.5]],p=>thicket(...p,G.leaf))+house(-520,462,1,CORAL)+house(-340,478,1.05,NAVY)+house(-600,530,1.1,AQUA)+house(-170,506,.95,CORAL,M.cream)+house(-440,552,1.1,M.gold)
  +palm(60,574,170,-26)+each([[-620,820,130,230],[-400,790,130,190],[-220,790,100,130],[-500,840,70,80],[-300,836,56,54],[-90,770,96,150],[-120,826,60,56],[30,738,80,90],[150,720,70,70],[390,690,56,52],[250,708,56,42],[478,688,26,24]],p=>boulder(...p))
  +each([[-530,600,1],[-330,600,.9],[-180,620,.8],[-20,630,.7],[130,636,.5]],([x,y,k],i)=>flowering(x,y,k,i%2?M.gold:M.rose));
const seaArch=()=>{const d='M1230 700Q1240 600 1270 520Q1300 450 1400 440L1780 400V760H1480Q1470 590 1400 580Q1340 590 1336 704Q1280 722 1230 700Z';
  return surf(1284,708,76)+path(d,lin(CLIFF.slice(0,3),[0,0,.6,1]),CLIFF[3],3)+clip(d,line('M1336 704Q1340 590 1400 580Q1470 590 1480 760',CLIFF[2],44,.6)+line(each(6,i=>`M1220 ${510+i*40}q120 ${-30+i*3} 260-14t300-20`),CLIFF[2],3,.5))
    +path(scallop(1540,432,250,36,34),lin(['#C4EC7C','#58B058'],DOWN),G.leaf[1],3)+thicket(1640,430,.8,G.leaf)+palm(1480,436,150,-24)+flowering(1350,462,.7,M.rose)+flowering(1560,470,.8,M.gold)+boulder(1250,712,44,62)+boulder(1310,722,30,28)+surf(1600,850,170)+boulder(1690,800,130,210)+boulder(1530,830,90,130)+boulder(1640,860,70,70)};
const beach=()=>path(shore(0,5)+'V1920H-700Z',lin([[0,'#FFF2CC'],[.4,'#FFE6AC'],[.7,'#F8CC8C'],[1,'#D08868']],DOWN))+blur(5,.6,line(shore(18,6),'#E8BC88',36))
  +each([1330,1500,1640,1770],(y,i)=>{const d=curve(times(9,j=>[-700+j*310,y+44*sin(j*115+i*130)]));return path(d+'V1920H-700Z',lin([[0,'#FFF8DC',.5],[.16,'#FFF8DC',0]],DOWN))+blur(8,.1+i*.07,at(0,-16,1,line(d,'#C87860',26)))})
  +fade(.4,each(16,(i,t)=>oval(lerp(560,1180,t),1530-70*t*t*t+i%2*15,10,4.5,'#C88458')))
  +fade(.3,path(each(70,()=>leafPath(rnd(-660,1700),rnd(1220,1700),rnd(70,170),rnd(-5,7),.06)),'#E0A468'))+fade(.55,path(each(50,()=>leafPath(rnd(-660,1700),rnd(1220,1650),rnd(70,170),rnd(-5,7),.06)),'#FFF8DC'))
  +each(200,()=>oval(rnd(-660,1740),rnd(1200,1750),2,1.4,pick(['#D8A070','#FFFCEC'])))
  +each([[-480,900],[-230,930],[-90,1330],[60,1290],[1110,1260],[1300,1130],[660,1500],[370,1510],[1560,1040]],([x,y],i)=>i%2?shell(x,y,13):starfish(x,y,15,i%4?M.peach:CORAL));
const hammock=()=>cast(-300,1262,150,18)+cast(-470,1254,56,14)+cast(-100,1244,56,14)+palm(-500,1250,380,-50)+palm(-130,1240,330,-20)+line('M-500 1130L-450 1160M-132 1130L-180 1160',M.wood[3],4)
  +each(4,i=>path(curve(trace(sag([-452,1158],[-178,1158],24+i*15)))+'L'+curve(trace(sag([-178,1158],[-452,1158],39+i*15))).slice(1),i%2?CHALK[1]:CORAL[1],CORAL[3],2));
const board=(x,y,m,turn)=>cast(x+26,y,44,10)+at(x,y,1,path('M-20 0C-38-70-30-150 0-196C30-150 38-70 20 0Z',body(m),m[3],3)+line('M0-186V-4','#FFFFFF',9)+hibiscus(0,-110,19,M.cream),turn);
const sides=()=>headland()+seaArch()+hammock()+path(blob(-380,1460,150,50,9),lin([AQUA[2],AQUA[0]],DOWN),SAND[2],5)+starfish(-400,1468,20)+each([[-520,1450,44,44],[-440,1420,40,30],[-250,1450,40,40],[-290,1510,34,24],[-500,1504,30,22]],p=>boulder(...p))
  +cast(1510,1244,70,16)+cast(1650,1196,60,14)+palm(1620,1190,360,40)+palm(1470,1240,400,-110)+board(1250,1370,AQUA,-8)+board(1320,1384,M.gold,3)+board(1392,1376,CORAL,11)+boulder(1620,1430,90,80)+flowering(1540,1440,1.1,CORAL)+flowering(1680,1220,1.2,M.gold)
  +each([[-600,1290],[-150,1256],[-60,1460],[1180,1400],[1480,1256],[1440,1420],[24,1400]],([x,y])=>grass(x,y,rnd(.8,1.2)));
const dunes=()=>{const dark=PALM.map((c,i)=>mix(c,PALM[0],.25)),spread=[[1,-70,.45],[-1,-66,.55],[1,-36,.55],[-1,-32,.65],[1,-4,.4],[-1,0,.5]];
  return each([[-600,1660],[-420,1690],[-200,1650],[150,1720],[930,1700],[1250,1660],[1480,1680],[1680,1640]],([x,y])=>grass(x,y,rnd(1.6,2.1)))
    +each([[-560,1800],[-250,1810],[10,1760],[1080,1750],[1380,1810],[1680,1780]],([x,y])=>fan(x,y,250,dark,spread))
    +each([[-600,1880,3],[-350,1890,3],[-120,1880,2.6],[60,1880,2.6],[260,1930,2.2],[450,1960,2.2],[640,1965,2.2],[820,1930,2.2],[1030,1880,2.6],[1260,1900,2.8],[1480,1890,2.8],[1700,1880,2.8]],p=>shrub(...p,dark))
    +each([[-560,1810,50],[-320,1830,46],[-140,1820,42],[44,1790,52],[126,1872,42],[14,1892,36],[1036,1800,52],[960,1884,42],[1240,1840,44],[1500,1830,50]],(p,i)=>hibiscus(...p,[CORAL,M.gold,M.rose][i%3]))};

export const scenery={
  back:{sky:()=>path('M-660 0H1740V420H-660Z',lin(['#2C98EC','#6CC8F8','#DCF6FC'],DOWN))+glow(250,-20,420,'#FFFFF0',.9),
    clouds:()=>cloud(520,300,.62)+cloud(-260,230,.95)+cloud(960,262,.85)+cloud(1500,250,1.1)+cloud(70,330,.5),
    land:()=>sea()+isles()+beach(),
    foam:()=>line(shore(-34,-7),'#FFFFFF',4,.55)+line(shore(-9,7),'#E0FFF8',20,.5)+line(shore(0,6),'#FFFFFF',10)+each(SHORE,([x,y])=>each(7,()=>oval(x+rnd(-34,34),y-rnd(12,30),rnd(3,7),2.4,'#FFFFFF'))),
    sides},
  front:{dunes}};
